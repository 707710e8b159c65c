// An address-book card with all fields that its editor uses.
import type { AddressBookCard } from '@/common/contacts/cardStores'
import { allKinds, type ContactEntry, type ContactField } from './contactKinds'

/**
 * An address-book card. All ids in it (of files, users and units) are texts. A card may have more fields than
 * this type. They are stored unchanged.
 */
export interface EditedCard extends AddressBookCard, Partial<Record<ContactField, ContactEntry[]>> {
  contactsPhone?: ContactEntry[]
  position?: string
  email?: string
  userPhoto?: string
  userId?: string
  cardPhotoUrl?: string
  personalDes?: string
  /** The id of the holder's personal space, if the card is linked to it. */
  personalEnterpriseId?: string
  homePageName?: string
  /**
   * The id of the linked unit. `enterpriseName` is the name that the user has typed, and `enterpriseHomePage`
   * the name of the linked unit.
   */
  enterpriseId?: string
  enterpriseHomePage?: string
  enterpriseAddress?: string
  enterpriseWeb?: string
  enterpriseGZH?: string
}

/**
 * Returns whether the card belongs to this user. If the card names another user as its creator, it was
 * received from that person.
 */
export const isMyCard = ({ create_userId }: EditedCard, userId: string) =>
  !create_userId || create_userId === userId

/**
 * Returns the card as it will be stored: without entries that were left empty, and with a new `id` if the
 * card is new.
 */
export function cardToStore(card: EditedCard, userId: string, isNew: boolean): EditedCard & { id: string } {
  const now = String(Date.now())
  const lists = allKinds.flatMap(({ field }) => {
    const entries = card[field]
    return entries ? [[field, entries.filter(({ value }) => value)]] : []
  })
  return {
    ...card,
    ...Object.fromEntries(lists),
    id: isNew || !card.id ? now : card.id,
    openTime: now,
    create_userId: userId,
  }
}

/**
 * Returns the unit's web address if it is safe to open, otherwise an empty text. A received card can contain
 * any text. Only http, https and addresses without a scheme are allowed. "{" is encoded, because the native
 * app replaces texts such as "{name}" with values.
 */
export function safeWebAddress(text = ''): string {
  // Browsers ignore spaces and control characters, which could therefore hide a scheme such as `javascript:`.
  const url = text.replace(/[^!-\uffff]/g, '').replace(/{/g, '%7B')
  if (/^[\w-]+(\.[\w-]+)+:\d+(\/|$)/.test(url)) return `http://${url}`
  return /^(?!https?:)[a-z][a-z\d+.-]*:/i.test(url) ? '' : url
}
