// Requests for reports about a task, a day or a week, and for figures about a user's progress.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type { TargetReport, TaskReportRecord, TaskReportType } from '../types/report'
import { deleteBusinessBatch } from './businessApi'
import type { TaskStatisticRow } from './taskStatisticApi'

const { get, load, change } = businessRequest

export interface DayQuery {
  /** The day as "YYYY-MM-DD". */
  queryDate: string
  identityId: string
}

export type ProgressQuery = DayQuery & { specificCondition: string }

export const getTaskReportListByTaskId = (taskId: string) =>
  get<TaskReportRecord[] | null>(address`/task/auth/report/getTaskReportListByTaskId/${taskId}`)

/** Deletes a report. Reports are stored as business records, so this deletes a record. */
export const deleteReportRecord = (reportId: string) =>
  deleteBusinessBatch('business', { businessIds: [reportId] })

export const getReportTypeList = (categoryId: string) =>
  get<TaskReportType[] | null>(address`/task/auth/report/category/getReportTypeList/${categoryId}`)

/** Saves a report, and returns its id. If `id` is missing, a new report is created. */
export const saveTargetReport = (report: TargetReport) =>
  change<string>('/task/auth/report/save', report, { again: report.id ? 'same' : 'copies' })

/**
 * Returns the types of report that users can add to their work of today. Each report is saved as a record of
 * the menu `menuId`.
 */
export const getDefaultReportTypeList = () =>
  get<{ menuId: string; reportTypeName: string }[] | null>(
    '/task/auth/report/category/getDefaultReportTypeList',
  )

export const queryMyTaskReportListByDay = ({ queryDate, identityId }: DayQuery) =>
  load<TaskReportRecord[] | null>(
    address`/task/auth/report/queryMyTaskReportListByDay?queryDate=${queryDate}&identityId=${identityId}`,
  )

export const queryMyTaskReportListByWeek = ({ queryDate, identityId }: DayQuery) =>
  load<TaskReportRecord[] | null>(
    address`/task/auth/report/queryMyTaskReportListByWeek?queryDate=${queryDate}&identityId=${identityId}`,
  )

export const getReportResourceLink = (reportId: string) =>
  get(address`/task/auth/report/getReportResourceLink/${reportId}`)

export const getPersonalTaskProcess = <Figures = Record<string, number>>(query: ProgressQuery) =>
  load<Figures | null>('/task/auth/statistic/getPersonalTaskProcess', query)

/** Returns the tasks that are counted in the result of `getPersonalTaskProcess`. */
export const getPersonalTaskProcessDetails = (query: ProgressQuery) =>
  load<TaskStatisticRow[] | null>('/task/auth/statistic/getPersonalTaskProcessDetails', query)
