// Formats the values of a record for the columns of lists and for the top of a record's page.
import { readJsonRecord, withoutNullFields } from '@/common/json'
import { asText } from '@/common/text/asText'
import { removeHTMLTag } from '@/common/text/removeHTMLTag'
import { shortened } from '@/common/text/shortened'
import {
  isSystemField,
  shownText,
  storedTexts,
  storedValues,
  type ReadableRecord,
} from '../records/recordFields'
import type { FieldValues } from '../types/record'

export interface RecordTitleConfig {
  titleKey?: string | null
  /**
   * What the column shows: a system field such as "create_date", the number of readers ("read_total"), or
   * pictures ("imageupload"). With any other value, the column shows the display text of the field
   * `titleKey`.
   */
  titleType?: string | null
  /**
   * "1": the column joins two display texts of the record. The record's `customTitleArgs` says which texts,
   * and what is written between them.
   */
  customTitleFlag?: string | null
}

/**
 * A record whose title is displayed. Administrators' scripts may also pass objects that are not complete
 * records.
 */
export interface TitledRecord extends ReadableRecord {
  readCount?: number | string | null
}

/** Joins two display texts of a record. The text between them is only added if both exist. */
function customTitle(texts: FieldValues): string {
  const parts =
    withoutNullFields(readJsonRecord<Record<string, string | undefined>>(texts.customTitleArgs)) ?? {}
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

/**
 * Returns the title of a record as all pages show it: without HTML, and shortened if it is very long.
 * `keywordValue` is the title as it is stored.
 */
export const plainTitle = (keywordValue: unknown): string => shortened(removeHTMLTag(asText(keywordValue)))

/**
 * Converts the value of a column to text. `false` becomes an empty text, because the word "false" would tell
 * users nothing. 0 stays visible, because it may be a progress of 0%.
 */
const columnText = (text: unknown) => (text === false ? '' : asText(text))

export const readCountText = ({ readCount }: TitledRecord): string => `已读${readCount ?? 0}人`

/**
 * Returns the text of a column. For a picture column, returns the URLs of the pictures instead. If the record
 * has no text or picture, returns `fallback`.
 */
export function formatRecordTitle(
  column: RecordTitleConfig,
  record: TitledRecord,
  fallback = '',
): string | string[] {
  const { titleType, titleKey, customTitleFlag } = column
  if (titleType === 'read_total') return readCountText(record)
  if (isSystemField(titleType)) return asText(shownText(record, titleType)) || fallback
  if (customTitleFlag === '1') return customTitle(storedTexts(record)) || fallback
  // `shownText` reads form fields and system fields, such as the date of creation. Both are possible here:
  // some responses contain columns without a `titleType`, and their `titleKey` may name a system field.
  if (titleType !== 'imageupload') return columnText(shownText(record, titleKey)) || fallback
  const addresses = pictures(column, record)
  return addresses.length ? addresses : fallback
}

/** Returns the value of a column as HTML. Render it with `SafeHtml`, or remove the HTML tags. */
export function $excuteField(column: RecordTitleConfig, record: TitledRecord, fallback = ''): string {
  const value = formatRecordTitle(column, record, fallback)
  if (typeof value === 'string') return value
  return value
    .map((url) => `<img src="${url.replace(/"/g, '&quot;')}" width="40" height="40" alt="">`)
    .join(' ')
}

/**
 * Returns the URL of a record's icon: the first picture in the field that an administrator has chosen for the
 * icon. Returns an empty text if the record has no picture.
 */
export function $excuteImg(icon: RecordTitleConfig | string, record: TitledRecord): string {
  return pictures(typeof icon === 'string' ? { titleKey: icon } : icon, record)[0] ?? ''
}
