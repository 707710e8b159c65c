import { watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { whileLoading, whileSending } from '@/common/ui/loading/loading'
import { toast, toastSuccess } from '@/common/ui/toast'
import { memoInfoApi } from '../api/memoInfoApi'
import { memoScheduleApi } from '../api/memoScheduleApi'
import { openMemoPage } from '../app/openMemoPage'
import { useRefresh } from '../app/refresh'
import { showDetailsRoute } from '../core/addresses'
import { ownListCriteria } from '../core/listQueries'
import type { MemoConditions, MemoListItem } from '../core/listTypes'
import { deleteMemo } from '../parts/deleteMemo'
import { useMemoList } from './useMemoList'

/** The list of the home's second tab, and what can be done to its rows. */
export function useOwnMemos(conditions: () => MemoConditions | undefined) {
  const list = useMemoList('1', () => ownListCriteria(conditions()))

  // Rows of the former conditions must not pass for the result.
  function startAnew() {
    list.clear()
    void list.reload()
  }
  watch(conditions, startAnew, { immediate: true })

  // A new page would be back at the calendar. A delete may have been carried out although its answer was lost.
  useRefresh(() => list.retry() || list.reload())

  const jumpToDetail = ({ id, dealFlag, startTime }: MemoListItem) =>
    openMemoPage(
      showDetailsRoute({ clickModel: 'sch', id, dealFlag, startTime, selectType: '1', curTab: '1' }),
    )

  async function changeSchedule({ id }: MemoListItem) {
    await whileSending(() => memoScheduleApi.changeSchedule(id))
    toastSuccess('成功转为日程')
    void list.reload()
  }

  /** A row does not say whether it repeats. */
  async function deleteHandler({ id, showDay }: MemoListItem) {
    const { data } = await whileLoading(() => memoInfoApi.getMemorandum(id))
    const base = data?.wqspMemorandumBaseInfo
    if (!base) toast('备忘不存在')
    if (!base || (await deleteMemo({ id, showDay, repitFlag: base.repitFlag }))) void list.reload()
  }

  return {
    list,
    jumpToDetail,
    changeSchedule: (row: MemoListItem) => changeSchedule(row).catch(alreadyShown),
    deleteHandler: (row: MemoListItem) => deleteHandler(row).catch(alreadyShown),
  }
}
