import { useWholeList } from '@/common/use/useWholeList'
import { queryWorkAssembleForPage } from '@/quorixMobile/foundation/api/workAssembleApi'
import { toCollectionRow } from '../core/collectionRow'

/**
 * Loads only the first page of a list of work items, for example the pinned ones. If a reload fails, the old
 * rows stay.
 */
export const useFirstWorkItems = (quickFilter: string, pageSize: number) =>
  useWholeList(async () => {
    const { data } = await queryWorkAssembleForPage({ quickFilter, pageNum: 1, pageSize })
    return { data: data?.list?.map(toCollectionRow) }
  })
