import type { SelectedUser } from '@/common/types/people'
import { getBusinessTaskListPage } from '../api/businessReportApi'
import { limitsTime, timeCodeCondition, type TimeFilter } from '../filters/timePresets'
import { useFilteredPages } from '../filters/useFilteredPages'
import type { TaskInfo, TaskQuery } from '../types/task'

export interface TaskFilterResult extends TimeFilter {
  statusSelectList: string[]
  userList: SelectedUser[]
}

const conditionsOf = (filter: TaskFilterResult): TaskQuery => ({
  taskStatusList: filter.statusSelectList,
  taskUserList: filter.userList.map(({ identityId }) => identityId),
  ...timeCodeCondition(filter.specificCondition, filter.minTime, filter.maxTime),
})

/**
 * Loads the tasks that match `query`, page by page. The user can filter them. For the tasks of a target (a
 * goal), pass another `request`.
 */
export const useTaskPages = (
  query: () => TaskQuery,
  { request = getBusinessTaskListPage, pageSize = 5 } = {},
) =>
  useFilteredPages<TaskInfo, TaskFilterResult>({
    pageSize,
    keyOf: ({ taskId }) => taskId,
    narrows: ({ statusSelectList, userList, specificCondition }) =>
      statusSelectList.length > 0 || userList.length > 0 || limitsTime(specificCondition),
    load: async (paging, filter) =>
      (await request({ ...query(), ...(filter && conditionsOf(filter)), ...paging })).data,
  })

export type TaskPages = ReturnType<typeof useTaskPages>
