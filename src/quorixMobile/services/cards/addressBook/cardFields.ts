// An address-book card with all fields that its editor uses.
import type { AddressBookCard } from '@/common/contacts/cardStores'
import { allKinds, type ContactEntry, type ContactField } from './contactKinds'

/**
 * An address-book card. All ids in the card (of files, users and units) are strings. Fields that are not in
 * this type are stored unchanged.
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
  /** The id of the unit that the card is linked to. */
  enterpriseId?: string
  /** The name of the linked unit. (`enterpriseName` is the name that the user has typed.) */
  enterpriseHomePage?: string
  enterpriseAddress?: string
  enterpriseWeb?: string
  enterpriseGZH?: string
}

/**
 * Returns true if the user has created the card, or if the card has no creator. Other cards were received
 * from somebody else.
 */
export const isMyCard = ({ create_userId }: EditedCard, userId: string) =>
  !create_userId || create_userId === userId

/**
 * Returns the card as it will be stored: without entries that were left empty, and with a new `id` if the
 * card is new.
 */
export function cardToStore(
  card: EditedCard,
  creatorId: string,
  isNew: boolean,
): EditedCard & { id: string } {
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
    create_userId: creatorId,
  }
}

/**
 * Returns the web address of the card's unit, or an empty string if the address is not safe to open. Only
 * http, https and addresses without a scheme are allowed, because a received card can contain any text.
 */
export function safeWebAddress(text = ''): string {
  // Removes spaces and control characters. Browsers ignore them, so they could hide a scheme such as
  // `javascript:`. Also encodes "{", because the native app replaces texts such as "{name}" with values.
  const url = text.replace(/[^!-\uffff]/g, '').replace(/{/g, '%7B')
  if (/^[\w-]+(\.[\w-]+)+:\d+(\/|$)/.test(url)) return `http://${url}`
  return /^(?!https?:)[a-z][a-z\d+.-]*:/i.test(url) ? '' : url
}
