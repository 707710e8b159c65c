import { asText } from '@/common/text/asText'
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'
import { shownText, type ReadableRecord } from '@/quorixMobile/foundation/records/recordFields'

/** What a record shows under a menu's titles. */
export const titledValues = (
  titles: ColumnTitle[] | null | undefined,
  record: ReadableRecord,
  missing = '',
) =>
  (titles ?? []).map(({ titleName = '', titleKey }) => ({
    key: titleName,
    value: asText(shownText(record, titleKey)) || missing,
  }))
