import { othersCards, type AddressBookCard } from '@/common/contacts/cardStores'
import { isRecord, readJsonList, withoutNullFields } from '@/common/json'
import { cleanMobileNumber } from '@/common/text/cleanMobileNumber'
import { toast } from '@/common/ui/toast'
import { askShell } from '@/smallModules/nativeHelper'
import { toastStorageErrors } from '../../shared/toastStorageErrors'
import { nameOfCard } from '../parts/entries'

export interface PhoneContact {
  name?: string
  company?: string
  phone?: string[] | null
}

const LONGEST_TOAST = 80

const cardOf = ({ name, company, phone }: PhoneContact, index: number, userId: string): AddressBookCard => {
  const now = String(Date.now())
  const numbers = phone ?? []
  return {
    enterpriseName: company,
    phone: numbers[0] ?? '',
    contactsPhone: numbers.map((value) => ({ label: '电话', value })),
    name,
    // Without the index, all cards of one import would have the same id, because they are created at the same
    // time.
    id: `${now}${index}`,
    openTime: now,
    create_userId: userId,
  }
}

/** Returns what identifies the person on a card. A card that the user has typed has no `phone`. */
const identify = ({ name = '', enterpriseName = '', phone, contactsPhone }: AddressBookCard) => ({
  name,
  enterpriseName,
  numbers: [phone, ...[contactsPhone ?? []].flat().map(({ value }) => value)]
    .map((number) => cleanMobileNumber(String(number ?? '')))
    .filter(Boolean),
})
type Identity = ReturnType<typeof identify>

/**
 * Returns whether a contact is the person on a card. People with the same name can be different persons, so
 * they must share a number. The unit is only compared if one of them has no number.
 */
function isSamePerson(contact: Identity, card: Identity): boolean {
  if (contact.name && contact.name !== card.name) return false
  if (contact.numbers.length && card.numbers.length)
    return contact.numbers.some((number) => card.numbers.includes(number))
  return contact.name === card.name && contact.enterpriseName === card.enterpriseName
}

/**
 * Returns the cards, with a new card for each contact at the end. Contacts that already have a card are
 * skipped. Their names are returned in `skippedNames`.
 */
export function cardsWithContacts(
  cards: AddressBookCard[],
  contacts: PhoneContact[],
  userId: string,
): { cards: AddressBookCard[]; skippedNames: string[] } {
  const known = cards.map(identify)
  const added: AddressBookCard[] = []
  const skippedNames: string[] = []
  for (const [index, contact] of contacts.entries()) {
    const card = cardOf(contact, index, userId)
    const person = identify(card)
    if (known.some((other) => isSamePerson(person, other))) skippedNames.push(nameOfCard(card) ?? '')
    else {
      added.push(card)
      known.push(person)
    }
  }
  return { cards: [...cards, ...added], skippedNames }
}

function outcomeText(skippedNames: string[]): string {
  if (!skippedNames.length) return '导入完成'
  const names = skippedNames.join('、')
  const shown = names.length > LONGEST_TOAST ? `${names.slice(0, LONGEST_TOAST)}…` : names
  return `${shown}已存在本地，无法重复导入`
}

/**
 * Creates cards from the phone's contacts. If the shell returns none, there may be no contacts, or the app
 * may not read them. The message mentions the permission, because only the user can grant it.
 */
export async function importFromAddressBook(userId: string): Promise<void> {
  const contacts = withoutNullFields(readJsonList(await askShell('getAddressBookData', {})))?.filter(
    isRecord,
  ) as PhoneContact[] | undefined
  if (!contacts?.length) return toast('没有读取到联系人，请检查是否已允许应用访问手机通讯录', 3000)
  let skippedNames: string[] = []
  const isDone = await toastStorageErrors(() =>
    othersCards.edit(userId, (stored) => {
      const outcome = cardsWithContacts(stored, contacts, userId)
      skippedNames = outcome.skippedNames
      return outcome.cards
    }),
  )
  if (isDone) toast(outcomeText(skippedNames))
}
