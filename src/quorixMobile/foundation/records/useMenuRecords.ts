import { watch } from 'vue'
import type { Page, Paging } from '@/common/types/envelope'
import { usePagedList, type PagedList } from '@/common/use/usePagedList'
import { getBusinessPermissionList } from '../api/businessApi'
import { ANY_ROUTE, type BusinessRecord, type RelatedMenuPage } from '../types/record'

/**
 * The records of one menu that hang on a record or a target. The first of them came with the menu, and when those are
 * replaced the list starts again.
 */
export function useMenuRecords(menu: RelatedMenuPage, parentBusinessId: string) {
  /** How far into the server's list the rows reach. One that has slid on meanwhile makes them fewer. */
  let reached = 0
  const isAtEnd = (total: number | undefined) => reached >= Number(total)

  /** The first rows need not fill a page, so the next page follows from what is held. */
  async function load(paging: Paging): Promise<Page<BusinessRecord> | null | undefined> {
    const held = paging.pageNum === 1 ? [] : pages.rows.value
    if (!held.length) {
      reached = menu.businessPage?.list?.length ?? 0
      return menu.businessPage
    }
    const next = { ...paging, pageNum: Math.floor(reached / paging.pageSize) + 1 }
    const query = { menuId: menu.menuId, parentBusinessId }
    const { data } = await getBusinessPermissionList(menu.instantRoute || ANY_ROUTE, next, query)
    reached = next.pageNum * next.pageSize
    const known = new Set(held.map(({ id }) => id))
    return { ...data, list: (data?.list ?? []).filter(({ id }) => !known.has(id)) }
  }

  const pages: PagedList<BusinessRecord> = usePagedList({
    load,
    pageSize: 10,
    endsAt: () => (isAtEnd(pages.total.value) ? 'firstPage' : 'emptyPage'),
  })
  watch(() => menu.businessPage, pages.reload, { immediate: true })
  return pages
}
