// How a card reaches its editor.
import { isRecord, readJsonRecord } from '@/common/json'
import type { LoginInfo } from '@/common/types/user'
import type { EditedCard } from './cardFields'
import { allKinds, type ContactEntry } from './contactKinds'

const texts = [
  ...[
    'id',
    'openTime',
    'like',
    'create_userId',
    'userId',
    'styleIndex',
    'name',
    'phone',
    'email',
    'position',
  ],
  ...['userPhoto', 'cardPhoto', 'cardPhotoUrl', 'personalDes', 'personalEnterpriseId', 'homePageName'],
  ...['enterpriseId', 'enterpriseName', 'enterpriseHomePage', 'enterpriseAddress', 'enterpriseWeb'],
  'enterpriseGZH',
]

const textOf = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined

const entriesOf = (list: unknown, kindLabel: string) =>
  Array.isArray(list)
    ? list
        .filter(isRecord)
        .map((entry) => ({ ...entry, label: textOf(entry.label) ?? kindLabel, value: textOf(entry.value) }))
        .filter((entry): entry is ContactEntry => entry.value !== undefined)
    : undefined

/** A card out of a link, which anybody can have written: without the known fields that hold something else. */
export function receivedCard(given: Record<string, unknown>): EditedCard {
  const card = { ...given }
  for (const key of texts) {
    card[key] = textOf(given[key])
    if (card[key] === undefined) delete card[key]
  }
  for (const { field, label } of allKinds) {
    card[field] = entriesOf(given[field], label)
    if (!card[field]) delete card[field]
  }
  return card
}

/** The texts in the page's address. */
export interface CardInputs {
  formData: string
  isEnterpriseCard: string
  isEdit: string
  saveToEnterpriseType: string
  isFromMineList: string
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

export function readCardQuery(inputs: CardInputs, user: LoginInfo): CardQuery {
  const given = readJsonRecord(inputs.formData)
  const isNew = !given || !Object.keys(given).length
  const isStyled = inputs.isEnterpriseCard === 'true'
  const isEdit = inputs.isEdit === 'true'
  return {
    card: isNew ? { ...emptyCard(), ...(isStyled && isEdit && ownFields(user)) } : receivedCard(given),
    isNew,
    isStyled,
    isEdit,
    isForOwnStore: inputs.saveToEnterpriseType === 'true',
    isFromMineList: inputs.isFromMineList === 'true',
  }
}
