import { ref } from 'vue'
import { queryBusinessList } from '@/quorixMobile/foundation/api/businessApi'
import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import { useListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { withOpener } from '../../../shared/recordLink/pickerRules'
import type { LinkQuery } from '../../../shared/recordLink/types'

export const PAGE_SIZE = 10

/** One tab of the picker: a menu's records, page by page. */
export function useRecordTab({ menuId, queryAll, instantRoute }: DialogMenu, opener: LinkQuery) {
  const pageNum = ref(1)
  const query = useListQuery({
    route: () => instantRoute || ANY_ROUTE,
    firstQuery: { menuId, queryAll, keywordValue: '' },
    pageSize: PAGE_SIZE,
    // One page takes the place of another, so the list itself always asks for a first one.
    request: (route, { pageSize }, own) =>
      queryBusinessList(route, { ...withOpener(opener, own), pageNum: pageNum.value, pageSize }),
  })

  /** The rows stay until the page has come. */
  function show(page: number) {
    pageNum.value = page
    return query.pages.reload()
  }

  function narrow(keys: BusinessListQuery) {
    query.change(keys)
    return show(1)
  }

  void show(1)
  return { query, pageNum, show, narrow }
}

export type RecordTab = ReturnType<typeof useRecordTab>
