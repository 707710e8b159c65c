// An address-book card as its editor knows it, and how it reaches the editor.
import type { AddressBookCard } from '@/common/contacts/cardStores'
import { readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'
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

export interface CardQuery {
  card: EditedCard
  isNew: boolean
  /** It has a drawn face; a plain card has a photo of a paper card instead. */
  isStyled: boolean
  isEdit: boolean
  /** The opener wants it in the user's own store. */
  isForOwnStore: boolean
  /** It is the user's own, so that they can link it to their own space. */
  isFromMineList: boolean
}

const emptyCard = (): EditedCard => ({
  styleIndex: '',
  name: '',
  phone: '',
  email: '',
  position: '',
  gender: '',
  cardPhoto: '',
  userId: '',
  enterpriseId: '',
  enterpriseName: '',
  enterpriseAddress: '',
  enterprisePhone: '',
  enterpriseWeb: '',
  userPhoto: '',
  personalEnterpriseId: '',
  contacts: [],
})

/** An own card starts with what the app knows of its user. */
const ownFields = ({ userId, userName, mobile, userPhoto }: LoginInfo): EditedCard => ({
  styleIndex: '0',
  userId,
  name: userName,
  contactsPhone: [{ label: '手机', value: mobile ?? '' }],
  userPhoto,
})

export function readCardQuery(query: Record<string, unknown>, user: LoginInfo): CardQuery {
  const given = readJsonRecord<EditedCard>(query.formData)
  const isNew = !given || !Object.keys(given).length
  const isStyled = query.isEnterpriseCard === 'true'
  const isEdit = query.isEdit === 'true'
  return {
    card: isNew ? { ...emptyCard(), ...(isStyled && isEdit && ownFields(user)) } : given,
    isNew,
    isStyled,
    isEdit,
    isForOwnStore: query.saveToEnterpriseType === 'true',
    isFromMineList: query.isFromMineList === 'true',
  }
}

/** One that somebody else has stored was received from them. */
export const isMyCard = ({ create_userId }: EditedCard, userId: string) =>
  !create_userId || create_userId === userId

/** The card as it is stored: without the entries that were left empty. */
export function storedForm(card: EditedCard, userId: string): EditedCard & { id: string } {
  const now = String(Date.now())
  const lists = allKinds.flatMap(({ field }) => {
    const entries = card[field]
    return entries ? [[field, entries.filter(({ value }) => value)]] : []
  })
  return {
    ...card,
    ...Object.fromEntries(lists),
    id: card.id || now,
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
