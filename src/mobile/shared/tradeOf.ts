import type { LinkedUnit } from '../api/addressBookService'

type Trade = Pick<LinkedUnit, 'industryCategoryName1' | 'industryCategoryName2' | 'enterpriseScaleName'>

/** "制造业/通用设备|20-99人". Without a trade the size is not shown either. */
export function tradeOf({
  industryCategoryName1,
  industryCategoryName2,
  enterpriseScaleName,
}: Trade): string {
  if (!industryCategoryName1 && !industryCategoryName2) return ''
  const trade = (industryCategoryName1 ?? '') + (industryCategoryName2 ? `/${industryCategoryName2}` : '')
  return trade + (enterpriseScaleName ? `|${enterpriseScaleName}` : '')
}
