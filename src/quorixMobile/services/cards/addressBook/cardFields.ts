// An address-book card as its editor knows it.
import type { AddressBookCard } from '@/common/contacts/cardStores'
import { allKinds, type ContactEntry, type ContactField } from './contactKinds'

/** Ids of files, users and units are texts. What is not named here is carried along. */
export interface EditedCard extends AddressBookCard, Partial<Record<ContactField, ContactEntry[]>> {
  contactsPhone?: ContactEntry[]
  position?: string
  email?: string
  userPhoto?: string
  userId?: string
  cardPhotoUrl?: string
  personalDes?: string
  /** The holder's personal space. */
  personalEnterpriseId?: string
  homePageName?: string
  /** The linked unit; `enterpriseName` is what was typed. */
  enterpriseId?: string
  enterpriseHomePage?: string
  enterpriseAddress?: string
  enterpriseWeb?: string
  enterpriseGZH?: string
}

/** One that somebody else has stored was received from them. */
export const isMyCard = ({ create_userId }: EditedCard, userId: string) =>
  !create_userId || create_userId === userId

/** The card as it is stored: without the entries that were left empty, and with an `id` of its own if it is new. */
export function storedForm(card: EditedCard, userId: string, isNew: boolean): EditedCard & { id: string } {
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
 * The unit's web address as the shell may open it, since a received card can hold any text: http, https, or one
 * without a scheme. "{" would stand for a value that the shell fills in.
 */
export function siteAddress(text = ''): string {
  // Browsers skip blanks and control characters, so they could hide a scheme.
  const url = text.replace(/[^!-\uffff]/g, '').replace(/{/g, '%7B')
  if (/^[\w-]+(\.[\w-]+)+:\d+(\/|$)/.test(url)) return `http://${url}`
  return /^(?!https?:)[a-z][a-z\d+.-]*:/i.test(url) ? '' : url
}
