// What a slot of a widget shows of one record. Finding that record is the business of `fillSlots`.
import { isRecord, readJsonRecord } from '@/common/json'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import type { BusinessRecord, FieldValues } from '@/quorixMobile/foundation/types/record'
import { isSet } from '../box/boxStyles'
import { withoutMarkup } from '../text/withoutMarkup'

/** A slot's binding. Its other keys are its look, which each widget reads for itself. */
export interface ListFieldConfig {
  /** "1": a field of a record; "3": `staticField`; "4": the photo of the page's subject. */
  type?: string
  /** A field key; for a text also several, whose texts are joined. */
  model?: string | string[]
  staticField?: unknown
  join?: string
  defValue?: string
  /** Set: the field is that of another record; "2": of the held record's first child. */
  businessType?: string
  instantRoute?: string
  /** The other record's id. */
  businessDataId?: string
  /** The menu whose first record is the other record. */
  businessId?: string
  /** The designer's label, which the mock-up shows. */
  modelName?: string
  [look: string]: unknown
}

export interface PictureEntry {
  url?: string
  fileId?: string
}

export interface FieldSurroundings {
  businessUrl: string
  user?: { enterpriseId?: string; enterpriseName?: string }
}

type AnyRecord = Partial<BusinessRecord> & { identity_id?: string; business_status?: string }

/** A record whose two JSON texts are read once, however many slots ask. */
export interface OpenRecord {
  record: AnyRecord
  texts(): FieldValues | undefined
  values(): FieldValues | undefined
}

export function openRecord(record: AnyRecord): OpenRecord {
  let texts: FieldValues | undefined
  let values: FieldValues | undefined
  return {
    record,
    texts: () => (texts ??= readJsonRecord(record.showData)),
    values: () => (values ??= readJsonRecord(record.businessData)),
  }
}

export const NO_DATA = '暂无数据'

type SystemField = (record: AnyRecord, around: FieldSurroundings) => { text: unknown; raw: unknown }

const both = (value: unknown) => ({ text: value, raw: value })

const systemFields = new Map<string, SystemField>([
  ['create_date', ({ createDate }) => ({ text: createDate?.slice(0, 16), raw: createDate })],
  ['identity_id', (record) => ({ text: record.identityName, raw: record.identity_id ?? record.identityId })],
  [
    'business_status',
    (record) => ({ text: record.businessStatusName, raw: record.business_status ?? record.businessStatus }),
  ],
  ['current_enterprise_id', (_, { user }) => both(user?.enterpriseId)],
  ['current_enterprise_name', (_, { user }) => both(user?.enterpriseName)],
])

export const keysOf = (binding?: ListFieldConfig) => [binding?.model ?? []].flat().filter(Boolean)

export const namesField = (binding?: ListFieldConfig) => keysOf(binding).length > 0

const isFieldBinding = (binding: ListFieldConfig) => binding.type === '1' && namesField(binding)

/** The binding reads a record other than the one that the widget holds. */
export const namesOtherRecord = (binding: ListFieldConfig) =>
  isFieldBinding(binding) && !!binding.businessType

export function getDataItemText(key: string, open: OpenRecord, around: FieldSurroundings): unknown {
  const system = systemFields.get(key)
  return system ? system(open.record, around).text : open.texts()?.[key]
}

/** Nothing for a record without display texts: that is no record with empty fields. */
export function getDataTextJoin(binding: ListFieldConfig, open: OpenRecord, around: FieldSurroundings) {
  const keys = keysOf(binding)
  if (keys.some((key) => !systemFields.has(key)) && !open.texts()) return undefined
  const texts = keys.flatMap((key) => {
    const text = getDataItemText(key, open, around)
    const words = [text].flat().filter((part) => isSet(part) && !isRecord(part))
    return words.length ? [words.join(',')] : []
  })
  return texts.join(binding.join || '/') || binding.defValue || ''
}

function storedList<Entry>(binding: ListFieldConfig, open?: OpenRecord): Entry[] {
  const stored = isFieldBinding(binding) && open?.values()?.[keysOf(binding)[0] ?? '']
  return Array.isArray(stored) ? (stored.filter(isRecord) as Entry[]) : []
}

/** `open` is missing where there is no record at all. Nothing comes back for a record that cannot be read. */
type Reader<Value> = (
  binding: ListFieldConfig | undefined,
  open: OpenRecord | undefined,
  around: FieldSurroundings,
) => Value | undefined

export const getListTextFieldValue: Reader<string> = (binding, open, around) => {
  if (!binding || (binding.type === '1' && !namesField(binding))) return ''
  if (binding.type === '3') return String((binding.staticField as string | undefined) ?? '')
  if (binding.type === '1' && open) return getDataTextJoin(binding, open, around)
  return binding.defValue || NO_DATA
}

/** For a place that draws no markup, whereas a `TextView` does. */
const getPlainText: Reader<string> = (...given) => {
  const text = getListTextFieldValue(...given)
  return text && withoutMarkup(text)
}

export const getListFieldValue: Reader<unknown> = (binding, open, around) => {
  if (!binding || (binding.type === '1' && !namesField(binding))) return ''
  if (binding.type === '3') return binding.staticField
  if (binding.type !== '1' || !open) return null
  const [key = ''] = keysOf(binding)
  const system = systemFields.get(key)
  return system ? system(open.record, around).raw : open.values()?.[key]
}

export const getListImgFieldFirstValue: Reader<string> = (binding, open, { businessUrl }) => {
  if (!binding) return ''
  if (binding.type === '3') return storageImageUrl(businessUrl, binding.staticField as string | undefined)
  return storedList<PictureEntry>(binding, open)[0]?.url || storageImageUrl(businessUrl, binding.defValue)
}

export const getListImgFieldValue: Reader<PictureEntry[]> = (binding, open, { businessUrl }) => {
  if (binding?.type !== '3') return binding ? storedList(binding, open) : []
  const fixed = Array.isArray(binding.staticField) ? (binding.staticField as PictureEntry[]) : []
  return fixed.map(({ fileId }) => ({ url: storageImageUrl(businessUrl, fileId), fileId }))
}

export const getListUserFieldFirstValue: Reader<FieldValues> = (binding, open) =>
  (binding && storedList<FieldValues>(binding, open)[0]) ?? {}

export const readers = {
  text: getListTextFieldValue,
  plain: getPlainText,
  raw: getListFieldValue,
  picture: getListImgFieldFirstValue,
  pictures: getListImgFieldValue,
  user: getListUserFieldFirstValue,
}

export type SlotKind = keyof typeof readers
export type SlotValue<Kind extends SlotKind> = ReturnType<(typeof readers)[Kind]>
