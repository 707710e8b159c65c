import { readMoment } from '@/common/time/readMoment'
import { modifyEndTime, modifyStartTime } from '@/quorixMobile/foundation/api/taskApi'
import type { TaskInfo } from '@/quorixMobile/foundation/types/task'

type Times = Pick<TaskInfo, 'startTime' | 'endTime'>

const isReversed = ({ startTime, endTime }: Times) =>
  Boolean(readMoment(startTime)?.isAfter(readMoment(endTime) ?? startTime))

/** The texts and the requests for the start and for the end of a task. */
export const TASK_TIMES = {
  startTime: {
    word: '开始',
    title: '请选择开始时间',
    reversed: '开始时间不能大于截止时间',
    save: (taskId: string, startTime: string) => modifyStartTime({ taskId, startTime }),
  },
  endTime: {
    word: '截止',
    title: '请选择截止时间',
    reversed: '截止时间不能小于开始时间',
    save: (taskId: string, endTime: string) => modifyEndTime({ taskId, endTime }),
  },
}

export type TaskTime = keyof typeof TASK_TIMES

/**
 * Returns an error text if the start of the task would be after its end. Otherwise returns an empty text. If
 * the task has no end, every start is allowed. If it has no start, every end is allowed.
 */
export const timeProblem = (task: Times, which: TaskTime, newTime: string): string =>
  isReversed({ startTime: task.startTime, endTime: task.endTime, [which]: newTime })
    ? TASK_TIMES[which].reversed
    : ''
