// What lists and heads show of a record in a configured column.
import { readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { shortened } from '@/common/text/shortened'

export interface RecordTitleConfig {
  titleKey?: string | null
  /** A fact of the record itself, or "imageupload"; anything else means the display text under `titleKey`. */
  titleType?: string | null
  /** "1": two display texts, joined as the record's "customTitleArgs" says. */
  customTitleFlag?: string | null
}

export interface TitledRecord {
  createDate?: string | null
  updateDate?: string | null
  identityName?: string | null
  businessStatusName?: string | null
  readCount?: number | string | null
  businessData?: unknown
  showData?: unknown
}

type Values = Record<string, unknown>

/** Reads one of a record's JSON texts once, however many cells ask, and again when the text has changed. */
function parsedOnce(key: 'businessData' | 'showData') {
  const cache = new WeakMap<TitledRecord, { text: unknown; values: Values }>()
  return (record: TitledRecord): Values => {
    const text = record[key]
    const known = cache.get(record)
    if (known && known.text === text) return known.values
    const values = readJsonRecord(text) ?? {}
    cache.set(record, { text, values })
    return values
  }
}

const valuesOf = parsedOnce('businessData')
const textsOf = parsedOnce('showData')

const recordFacts = new Map<unknown, (record: TitledRecord) => string | null | undefined>([
  ['create_date', (record) => record.createDate?.slice(0, 16)],
  ['update_date', (record) => record.updateDate?.slice(0, 16)],
  ['identity_id', (record) => record.identityName],
  ['business_status', (record) => record.businessStatusName],
  ['read_total', (record) => `已读${record.readCount ?? 0}人`],
])

/** The connector stands only between two texts. */
function customTitle(texts: Values): string {
  const parts = withoutUnset(readJsonRecord<Record<string, string | undefined>>(texts.customTitleArgs)) ?? {}
  return [parts.startcolumn, parts.endcolumn]
    .map((key = '') => asText(texts[key]))
    .filter(Boolean)
    .join(parts.connector ?? '')
}

function pictures({ titleKey }: RecordTitleConfig, record: TitledRecord): string[] {
  const files = valuesOf(record)[titleKey ?? '']
  if (!Array.isArray(files)) return []
  return files.map((file: { url?: unknown } | null) => asText(file?.url)).filter(Boolean)
}

/** A stored title, of a record or in a link to one, as every view shows it: without markup. */
export const plainTitle = (keywordValue: unknown): string => shortened(removeHTMLTag(asText(keywordValue)))

/** A text, or for a picture column the addresses of its pictures. */
export function formatRecordTitle(
  column: RecordTitleConfig,
  record: TitledRecord,
  fallback = '',
): string | string[] {
  const fact = recordFacts.get(column.titleType)
  if (fact) return fact(record) || fallback
  if (column.customTitleFlag === '1') return customTitle(textsOf(record)) || fallback
  if (column.titleType !== 'imageupload')
    return asText(textsOf(record)[column.titleKey ?? ''] || '') || fallback
  const addresses = pictures(column, record)
  return addresses.length ? addresses : fallback
}

/** The column's value as markup, to be drawn with `SafeHtml` or stripped. */
export function $excuteField(column: RecordTitleConfig, record: TitledRecord, fallback = ''): string {
  const value = formatRecordTitle(column, record, fallback)
  if (typeof value === 'string') return value
  return value
    .map((url) => `<img src="${url.replace(/"/g, '&quot;')}" width="40" height="40" alt="">`)
    .join(' ')
}

/** The first picture in the field that a head's icon setting names; empty when the record has none. */
export function $excuteImg(icon: RecordTitleConfig | string, record: TitledRecord): string {
  return pictures(typeof icon === 'string' ? { titleKey: icon } : icon, record)[0] ?? ''
}
