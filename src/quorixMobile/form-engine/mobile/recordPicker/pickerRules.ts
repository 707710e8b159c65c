import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { storedTexts, type BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { LinkQuery } from '../../shared/recordLink/types'

export const isTreeMenu = (menu: DialogMenu) => menu.styleType === '2'

export const offersAdding = ({ buttonConfigJson }: DialogMenu) =>
  !buttonConfigJson || buttonConfigJson.includes('1001')

/** A line that only repeats the title is left out. */
export function detailColumns({ titleList = [] }: DialogMenu, record: BusinessRecord) {
  if (!record.showData) return []
  const texts = storedTexts(record)
  return titleList.filter(({ titleKey }) => texts[titleKey] !== record.keywordValue)
}

/** The opener's conditions always stay: the user's can only narrow them further. */
export function withOpener(opener: LinkQuery, own: BusinessListQuery): BusinessListQuery {
  const exact = { ...opener.customSearchMap }
  const conditions = [...(opener.searchValueList ?? []), ...(own.searchValueList ?? [])]
  for (const [searchKey, wanted] of Object.entries(own.customSearchMap ?? {})) {
    // The map has room for one value under a key, so a second one travels as a condition.
    if (!exact[searchKey]) exact[searchKey] = wanted
    else if (wanted) conditions.push({ searchKey, checkedList: wanted.split(',') })
  }
  return {
    ...own,
    command: opener.command,
    customSearchMap: (opener.customSearchMap ?? own.customSearchMap) && exact,
    searchValueList: opener.searchValueList || conditions.length ? conditions : own.searchValueList,
  }
}
