import { isRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import { shownText, type ReadableRecord } from '@/quorixMobile/foundation/records/recordFields'
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'

/**
 * Returns one text for each column of the record's menu, together with the column's title. If the record has
 * no text for a column, `missing` is used.
 */
export const titledValues = (
  titles: ColumnTitle[] | null | undefined,
  record: ReadableRecord,
  missing = '',
): { key: string; value: string }[] =>
  (titles ?? []).filter(isRecord).map(({ titleName = '', titleKey }) => ({
    key: titleName,
    value: asText(shownText(record, titleKey)) || missing,
  }))
