import { useWholeList } from '@/common/use/useWholeList'
import { queryWorkAssembleForPage } from '@/quorixMobile/foundation/api/workAssembleApi'
import { toCollectionRow } from '../core/collectionRow'

/** The first items of one kind of list, without further pages. After a failure the rows stay. */
export const useFirstItems = (quickFilter: string, pageSize: number) =>
  useWholeList(async () => {
    const { data } = await queryWorkAssembleForPage({ quickFilter, pageNum: 1, pageSize })
    return { data: data?.list?.map(toCollectionRow) }
  })
