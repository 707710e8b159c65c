import { ref, watch } from 'vue'
import type { Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import { queryBusinessReading } from '@/quorixMobile/foundation/api/businessApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'

export interface ReadUserProps {
  instantRoute?: string
  menuId: string
  businessId: string
}

export interface ReadRecord {
  identityName?: string
  /** The id of the file with the photo. */
  identityPhoto?: string
  readTime?: string
}

export const READER_TABS = [
  { name: '1', title: '已读' },
  { name: '2', title: '未读' },
] as const

/**
 * The users who have read a record, or those who have not read it, depending on the selected tab. Both tabs
 * share one list. It is cleared and loaded again when the tab changes.
 */
export function useReaders({ instantRoute, menuId, businessId }: ReadUserProps) {
  const queryModel = ref<'1' | '2'>('1')

  async function load(paging: Paging) {
    const query = { businessId, menuId, queryModel: queryModel.value }
    return (await queryBusinessReading<ReadRecord>(instantRoute || ANY_ROUTE, query, paging)).data
  }
  const readers = usePagedList({ load, pageSize: 20, nextPageDelay: 500 })

  function start() {
    readers.clear()
    return readers.reload()
  }
  watch(queryModel, start, { immediate: true })

  return { queryModel, readers, start }
}
