import { usePagedList, type PagedListOptions } from '@/common/use/usePagedList'
import { memoScheduleApi } from '../api/memoScheduleApi'
import type { ListCriteria } from '../core/listQueries'
import { memoRowKey, type MemoListItem } from '../core/listTypes'

const requestOfTab = new Map([
  ['1', memoScheduleApi.getInfoList],
  ['2', memoScheduleApi.getEntrustList],
  ['3', memoScheduleApi.getEntrustedList],
])

type Options = Pick<PagedListOptions<MemoListItem>, 'pageSize' | 'onFirstPage'>

/** The memos of one tab, page by page. A tab that names no list has no rows, and nothing is sent for it. */
export function useMemoList(tab: string, criteria: () => ListCriteria, options?: Options) {
  const request = requestOfTab.get(tab)
  /** As many as the newest list has begun with. */
  let firstPages = 1

  const list = usePagedList<MemoListItem>({
    ...options,
    keyOf: memoRowKey,
    async load({ pageNum, pageSize }, isNew) {
      // With fewer rows than before, a list that is read again would lose its place.
      if (isNew) firstPages = Math.ceil(list.rows.value.length / pageSize) || 1
      const paging = isNew
        ? { pageSize: pageSize * firstPages, pageNum }
        : { pageSize, pageNum: pageNum - 1 + firstPages }
      return (await request?.({ ...criteria(), ...paging }))?.data
    },
  })

  /** Asks again for the page that has failed, if one has. */
  const retry = () => list.state.value === 'failed' && list.loadMore()

  return { ...list, retry }
}

export type MemoList = ReturnType<typeof useMemoList>
