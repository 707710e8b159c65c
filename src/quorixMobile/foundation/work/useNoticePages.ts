import { watch } from 'vue'
import type { Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import { getBusinessPermissionList } from '../api/businessApi'
import { ANY_ROUTE, type RelatedMenuPage } from '../types/record'

/** The notices of one group. Its first page came with the group, and a new first page starts it again. */
export function useNoticePages(group: RelatedMenuPage, parentBusinessId: string) {
  async function load(paging: Paging) {
    if (paging.pageNum === 1) return group.businessPage
    const query = { menuId: group.menuId, parentBusinessId }
    return (await getBusinessPermissionList(group.instantRoute || ANY_ROUTE, paging, query)).data
  }

  const pages = usePagedList({ load, pageSize: 10, keyOf: ({ id }) => id })
  watch(() => group.businessPage, pages.reload, { immediate: true })
  return pages
}
