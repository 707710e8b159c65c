// Formats what a configured column shows of a record, in lists and at the top of records.
import { readJsonRecord, withoutUnset } from '@/common/json'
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
   * A system field such as "create_date", or "read_total", or "imageupload" for pictures. With any other
   * value, the column shows the display text of the field `titleKey`.
   */
  titleType?: string | null
  /** "1": the column shows two display texts, joined as defined in the record's `customTitleArgs`. */
  customTitleFlag?: string | null
}

/**
 * The record that a title is made for. Scripts of administrators may also pass objects that are not complete
 * records.
 */
export interface TitledRecord extends ReadableRecord {
  readCount?: number | string | null
}

/** Joins two display texts. The connector is only added if both texts exist. */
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

/**
 * Returns a record's title as every view shows it: without HTML, and shortened if it is very long.
 * `keywordValue` may come from a record or from a link to a record.
 */
export const plainTitle = (keywordValue: unknown): string => shortened(removeHTMLTag(asText(keywordValue)))

/**
 * Returns the text of a column. `false` is shown as an empty text, because the word "false" would tell users
 * nothing. 0 is shown, because it may be a progress.
 */
const columnText = (text: unknown) => (text === false ? '' : asText(text))

export const readCountText = ({ readCount }: TitledRecord) => `已读${readCount ?? 0}人`

/**
 * Returns the text of a column. For a picture column, returns the URLs of the pictures. If there is neither,
 * returns `fallback`.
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
  // Some responses contain columns without a `titleType`. In this case `titleKey` may be the key of a system
  // field, which `shownText` can read too.
  if (titleType !== 'imageupload') return columnText(shownText(record, titleKey)) || fallback
  const addresses = pictures(column, record)
  return addresses.length ? addresses : fallback
}

/** Returns the value of a column as HTML. Render it with `SafeHtml`, or remove the markup. */
export function $excuteField(column: RecordTitleConfig, record: TitledRecord, fallback = ''): string {
  const value = formatRecordTitle(column, record, fallback)
  if (typeof value === 'string') return value
  return value
    .map((url) => `<img src="${url.replace(/"/g, '&quot;')}" width="40" height="40" alt="">`)
    .join(' ')
}

/**
 * Returns the URL of the first picture in the field that is configured as the icon of a record. Returns an
 * empty text if the record has no picture.
 */
export function $excuteImg(icon: RecordTitleConfig | string, record: TitledRecord): string {
  return pictures(typeof icon === 'string' ? { titleKey: icon } : icon, record)[0] ?? ''
}
