import { shallowReactive } from 'vue'
import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { useLatest } from '@/common/use/useLatest'
import { queryMenuWebCustomizeList, queryMenuWebDetailsList } from '../../../runtime/api/chooseApplicationApi'
import type { MenuPage } from './entries'

export const PAGE_SIZES = [9, 18, 27]

/**
 * Loads the style pages of a menu for a list with pagination. The pagination stays visible while other
 * entries are loading.
 */
export function useLazyStylePages(menuId: string, isCustomized: boolean) {
  const request = isCustomized ? queryMenuWebCustomizeList : queryMenuWebDetailsList
  const latest = useLatest()
  const pages = shallowReactive({
    styleName: '',
    pageNum: 1,
    pageSize: 9,
    total: 0,
    list: undefined as LoadedList<MenuPage> | undefined,
    show,
    /**
     * Changes the number of entries per page and returns to the first page, because the current page may no
     * longer exist.
     */
    resize(pageSize: number) {
      pages.pageSize = pageSize
      show(1)
    },
  })

  function show(pageNum: number) {
    pages.pageNum = pageNum
    const { pageSize, styleName } = pages
    const isLatest = latest.start()
    pages.list = useLoadedList(async () => {
      const { data } = await request<MenuPage>({ menuId, styleName }, { pageSize, pageNum })
      if (isLatest()) pages.total = data.total ?? 0
      return { data: data.list }
    })
  }

  return pages
}
