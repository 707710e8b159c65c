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
  /** A file id. */
  identityPhoto?: string
  readTime?: string
}

export const READER_TABS = [
  { name: '1', title: '已读' },
  { name: '2', title: '未读' },
] as const

/** Who has read a record, or who has not. Every switch starts at the first page, so one list serves both tabs. */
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
