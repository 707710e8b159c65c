import { asText } from '@/common/text/asText'
import type { ColumnTitle } from '@/quorixMobile/foundation/types/menu'
import { storedTexts, type SavedFields } from '@/quorixMobile/foundation/types/record'

/** A record's display texts under a menu's titles. */
export function titledValues(titles: ColumnTitle[] | null | undefined, record: SavedFields, missing = '') {
  const texts = storedTexts(record)
  return (titles ?? []).map(({ titleName = '', titleKey }) => ({
    key: titleName,
    value: asText(texts[titleKey]) || missing,
  }))
}
