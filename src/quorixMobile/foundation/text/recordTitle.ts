// What lists and heads show of a record in a configured column.
import { readJsonRecord, withoutUnset } from '@/common/json'
import { asText } from '@/common/text/asText'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { shortened } from '@/common/text/shortened'
import { isOwnFact, shownText, storedTexts, storedValues, type ReadableRecord } from '../records/recordFields'
import type { FieldValues } from '../types/record'

export interface RecordTitleConfig {
  titleKey?: string | null
  /** A fact of the record itself, "read_total" or "imageupload"; anything else means the text under `titleKey`. */
  titleType?: string | null
  /** "1": two display texts, joined as the record's "customTitleArgs" says. */
  customTitleFlag?: string | null
}

/** Scripts hand over records of their own. */
export interface TitledRecord extends ReadableRecord {
  readCount?: number | string | null
}

/** The connector stands only between two texts. */
function customTitle(texts: FieldValues): string {
  const parts = withoutUnset(readJsonRecord<Record<string, string | undefined>>(texts.customTitleArgs)) ?? {}
  return [parts.startcolumn, parts.endcolumn]
    .map((key = '') => asText(texts[key]))
    .filter(Boolean)
    .join(parts.connector ?? '')
}

function pictures({ titleKey }: RecordTitleConfig, record: TitledRecord): string[] {
  const files = storedValues(record)[titleKey ?? '']
  if (!Array.isArray(files)) return []
  return files.map((file: { url?: unknown } | null) => asText(file?.url)).filter(Boolean)
}

/** A stored title, of a record or in a link to one, as every view shows it: without markup. */
export const plainTitle = (keywordValue: unknown): string => shortened(removeHTMLTag(asText(keywordValue)))

/** A progress of 0 is a value. "false" would tell nobody anything. */
const columnText = (text: unknown) => (text === false ? '' : asText(text))

export const readCountText = ({ readCount }: TitledRecord) => `已读${readCount ?? 0}人`

/** A text, or for a picture column the addresses of its pictures. */
export function formatRecordTitle(
  column: RecordTitleConfig,
  record: TitledRecord,
  fallback = '',
): string | string[] {
  const { titleType, titleKey, customTitleFlag } = column
  if (titleType === 'read_total') return readCountText(record)
  if (isOwnFact(titleType)) return asText(shownText(record, titleType)) || fallback
  if (customTitleFlag === '1') return customTitle(storedTexts(record)) || fallback
  // Some answers name their columns without a type: there the key alone says that it is a fact of the record.
  if (titleType !== 'imageupload') return columnText(shownText(record, titleKey)) || fallback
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
