import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import { storedTexts } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * Returns the columns to display below the title of a record. Leaves out columns that only repeat the title.
 */
export function columnsBelowTitle(
  { titleList = [] }: DialogMenu,
  record: BusinessRecord,
): NonNullable<DialogMenu['titleList']> {
  if (!record.showData) return []
  const texts = storedTexts(record)
  return titleList.filter(({ titleKey }) => texts[titleKey] !== record.keywordValue)
}
