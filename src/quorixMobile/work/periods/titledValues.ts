import { isRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import { shownText, type ReadableRecord } from '@/quorixMobile/foundation/records/recordFields'
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'

/**
 * Returns the texts that a record shows for the columns of its menu, each with the column's title. An empty
 * text is replaced with `missing`.
 */
export const titledValues = (
  titles: ColumnTitle[] | null | undefined,
  record: ReadableRecord,
  missing = '',
) =>
  (titles ?? []).filter(isRecord).map(({ titleName = '', titleKey }) => ({
    key: titleName,
    value: asText(shownText(record, titleKey)) || missing,
  }))
