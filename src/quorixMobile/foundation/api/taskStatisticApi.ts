import { businessRequest } from '../http/clients'

export interface TaskStatisticRow {
  taskId: string
  taskName: string
  applicationName?: string
  taskStatus?: string
  taskStatusName?: string
  timeStart?: string
  timeEnd?: string
  timeFinished?: string
  reportCount?: number
  /** In hours. */
  spendTime?: number
}

export const queryTaskListByDay = (query: { identityId: string; queryDate: string }) =>
  businessRequest.get<TaskStatisticRow[]>('/task/auth/statistic/queryTaskListByDay', query)
