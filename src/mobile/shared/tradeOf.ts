import type { LinkedUnit } from '../api/addressBookService'

type Trade = Pick<LinkedUnit, 'industryCategoryName1' | 'industryCategoryName2' | 'enterpriseScaleName'>

/**
 * Returns the industry and the size of a unit, such as "制造业/通用设备|20-99人". Empty if the industry is missing,
 * even if the size is known.
 */
export function tradeOf({
  industryCategoryName1,
  industryCategoryName2,
  enterpriseScaleName,
}: Trade): string {
  if (!industryCategoryName1 && !industryCategoryName2) return ''
  const trade = (industryCategoryName1 ?? '') + (industryCategoryName2 ? `/${industryCategoryName2}` : '')
  return trade + (enterpriseScaleName ? `|${enterpriseScaleName}` : '')
}
