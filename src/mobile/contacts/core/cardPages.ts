import { openPage } from '@/common/bridge/openPage'
import type { AddressBookCard, LocalUnitCard } from '@/common/contacts/cardStores'
import { withQuery } from '@/common/http/address'
import { jumpToWebPage } from '@/smallModules/nativeHelper'

/** The options for the card editor, which is a page of the main module. */
interface EditorOptions {
  isEdit: boolean
  isEnterpriseCard: boolean
  /** Set if this is the user's own card. */
  saveToEnterpriseType?: true
  isFromMineList?: true
}

function openEditor(card: AddressBookCard, options: EditorOptions, onReturn: () => void) {
  const query = { ...options, formData: JSON.stringify(card) }
  openPage(withQuery('/nativeload/addressBookAddCard', query), { identityId: '' }, onReturn)
}

export const openCard = (card: AddressBookCard, onReturn: () => void): void =>
  openEditor(card, { isEnterpriseCard: Boolean(card.styleIndex), isEdit: false }, onReturn)

export const addCard = (onReturn: () => void): void =>
  openEditor({}, { isEnterpriseCard: false, isEdit: true }, onReturn)

/** Opens the user's own card. A user has at most one. If there is none, the editor creates it. */
export const openOrCreateOwnCard = (card: AddressBookCard | undefined, onReturn: () => void): void =>
  openEditor(
    card ?? {},
    {
      isEnterpriseCard: true,
      isEdit: !card,
      saveToEnterpriseType: true,
      ...(card && { isFromMineList: true }),
    },
    onReturn,
  )

/**
 * Opens the page of a unit. The page loads the unit from the phone by its `id`. If the phone has no such
 * unit, the page shows the data from the URL instead.
 */
export function openUnit(unit: LocalUnitCard, onReturn: () => void): void {
  const texts = Object.entries(unit).filter(([, value]) => value && typeof value === 'string')
  jumpToWebPage('/contactAdd', { ...Object.fromEntries(texts), refresh: '1', create: 'false' }, onReturn)
}

export const addUnit = (onReturn: () => void): void =>
  jumpToWebPage('/contactAdd', { refresh: '1', create: 'true' }, onReturn)
