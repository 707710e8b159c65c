import type { LocalUnitCard } from '@/common/contacts/cardStores'

/** What the form edits. All else in a card is left as it is stored. */
const formFields = [
  'enterpriseName',
  'phoneNumber',
  'city',
  'cityCode',
  'enterpriseCategoryName',
  'pictureId',
  'remark',
  'dataSourceName',
] as const

/** What ties a card to a unit on the platform. */
const linkFields = [
  'enterpriseId',
  'relationEnterpriseName',
  'enterpriseCategory',
  'businessDomainGateway',
  'isWorker',
] as const

const pick = (card: LocalUnitCard, fields: readonly string[]): LocalUnitCard =>
  Object.fromEntries(fields.filter((field) => field in card).map((field) => [field, card[field]]))

export const editableOf = (card: LocalUnitCard) => ({
  ...pick(card, [...formFields, ...linkFields]),
  dataSourceName: card.dataSourceName || '工作人员',
})

export const NO_LINK = {
  enterpriseId: '',
  relationEnterpriseName: '',
  enterpriseCategory: '',
  businessDomainGateway: '',
  isWorker: '0',
}

/** What the page was opened with, for a card that is not stored. */
const notOfCard = ['refresh', 'create', 'localKey', 'id']

export const cardInQuery = (query: Record<string, unknown>): LocalUnitCard =>
  Object.fromEntries(
    Object.entries(query).filter(([name, value]) => typeof value === 'string' && !notOfCard.includes(name)),
  )

export const SCHOOL = 'E004'

export const unitTypes = [
  { name: '学校', value: '学校类' },
  { name: '企业', value: '企业类' },
  { name: '群', value: '群类' },
  { name: '政府', value: '政府类' },
  { name: '商/协会', value: '商/协会类' },
  { name: '其他', value: '其他类' },
]
