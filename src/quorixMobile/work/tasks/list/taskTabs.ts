import type { WorkTab } from '../../types/tab'

/**
 * The tabs of the task list. The value of each tab is the name of the server operation that lists its tasks.
 */
export const TASK_TABS: WorkTab[] = [
  { label: '团队', value: 'getMyAllTaskList' },
  { label: '我关注的', value: 'getMyConcernedTaskList' },
  { label: '待办', value: 'getMyUndoTaskList' },
  { label: '进行中', value: 'getMyOngoingTaskList' },
  { label: '我布置的', value: 'getMyCreateTaskList' },
  { label: '我执行的', value: 'getMyExecuteTaskList' },
  { label: '我已完成的', value: 'getMyFinishedTaskList' },
  { label: '我挂起的', value: 'getMySuspendTaskList' },
]

export const FIRST_TAB = TASK_TABS.findIndex(({ label }) => label === '待办')
