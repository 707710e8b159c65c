// What a slot of a widget shows of one record. Finding that record is the business of `fillSlots`.
import { isRecord } from '@/common/json'
import { storageImageUrl } from '@/common/storage/fileAddresses'
import {
  isOwnFact,
  rawValue,
  readableTexts,
  readableValues,
  shownText,
  type ReadableRecord,
} from '@/quorixMobile/foundation/records/recordFields'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'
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

export const NO_DATA = '暂无数据'

/** The same for every record: what the signed-in user's unit is. */
const unitFacts = new Map<string, 'enterpriseId' | 'enterpriseName'>([
  ['current_enterprise_id', 'enterpriseId'],
  ['current_enterprise_name', 'enterpriseName'],
])

export const keysOf = (binding?: ListFieldConfig) => [binding?.model ?? []].flat().filter(Boolean)

export const namesField = (binding?: ListFieldConfig) => keysOf(binding).length > 0

const isFieldBinding = (binding: ListFieldConfig) => binding.type === '1' && namesField(binding)

/** The binding reads a record other than the one that the widget holds. */
export const namesOtherRecord = (binding: ListFieldConfig) =>
  isFieldBinding(binding) && !!binding.businessType

export function getDataItemText(key: string, record: ReadableRecord, { user }: FieldSurroundings): unknown {
  const ofUnit = unitFacts.get(key)
  return ofUnit ? user?.[ofUnit] : shownText(record, key)
}

/** Nothing for a record without display texts: that is no record with empty fields. */
export function getDataTextJoin(binding: ListFieldConfig, record: ReadableRecord, around: FieldSurroundings) {
  const keys = keysOf(binding)
  if (!readableTexts(record) && !keys.every((key) => isOwnFact(key) || unitFacts.has(key))) return undefined
  const texts = keys.flatMap((key) => {
    const text = getDataItemText(key, record, around)
    const words = [text].flat().filter((part) => isSet(part) && !isRecord(part))
    return words.length ? [words.join(',')] : []
  })
  return texts.join(binding.join || '/') || binding.defValue || ''
}

function storedList<Entry>(binding: ListFieldConfig, record?: ReadableRecord): Entry[] {
  const stored = isFieldBinding(binding) && readableValues(record)?.[keysOf(binding)[0] ?? '']
  return Array.isArray(stored) ? (stored.filter(isRecord) as Entry[]) : []
}

/** `record` is missing where there is none at all. Nothing comes back for a record that cannot be read. */
type Reader<Value> = (
  binding: ListFieldConfig | undefined,
  record: ReadableRecord | undefined,
  around: FieldSurroundings,
) => Value | undefined

export const getListTextFieldValue: Reader<string> = (binding, record, around) => {
  if (!binding || (binding.type === '1' && !namesField(binding))) return ''
  if (binding.type === '3') return String((binding.staticField as string | undefined) ?? '')
  if (binding.type === '1' && record) return getDataTextJoin(binding, record, around)
  return binding.defValue || NO_DATA
}

/** For a place that draws no markup, whereas a `TextView` does. */
const getPlainText: Reader<string> = (...given) => {
  const text = getListTextFieldValue(...given)
  return text && withoutMarkup(text)
}

export const getListFieldValue: Reader<unknown> = (binding, record, { user }) => {
  if (!binding || (binding.type === '1' && !namesField(binding))) return ''
  if (binding.type === '3') return binding.staticField
  if (binding.type !== '1' || !record) return null
  const [key = ''] = keysOf(binding)
  const ofUnit = unitFacts.get(key)
  return ofUnit ? user?.[ofUnit] : rawValue(record, key)
}

export const getListImgFieldFirstValue: Reader<string> = (binding, record, { businessUrl }) => {
  if (!binding) return ''
  if (binding.type === '3') return storageImageUrl(businessUrl, binding.staticField as string | undefined)
  return storedList<PictureEntry>(binding, record)[0]?.url || storageImageUrl(businessUrl, binding.defValue)
}

export const getListImgFieldValue: Reader<PictureEntry[]> = (binding, record, { businessUrl }) => {
  if (binding?.type !== '3') return binding ? storedList(binding, record) : []
  const fixed = Array.isArray(binding.staticField) ? (binding.staticField as PictureEntry[]) : []
  return fixed.map(({ fileId }) => ({ url: storageImageUrl(businessUrl, fileId), fileId }))
}

export const getListUserFieldFirstValue: Reader<FieldValues> = (binding, record) =>
  (binding && storedList<FieldValues>(binding, record)[0]) ?? {}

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
