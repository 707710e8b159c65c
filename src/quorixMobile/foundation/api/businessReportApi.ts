// The pages of the tasks, reports, comments, dispatches and summaries of a record or a target.
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { RecordReportRow, ReportQuery } from '../types/report'
import type { TaskInfo, TaskPageQuery } from '../types/task'

const { get, post } = businessRequest

export const getBusinessTaskListPage = (query: TaskPageQuery) =>
  post<Page<TaskInfo>>(
    address`/task/auth/task/getBusinessTaskListPage?pageNum=${query.pageNum}&pageSize=${query.pageSize}`,
    query,
  )

const entryPages = (path: string) => (query: ReportQuery, paging: Paging) =>
  post<Page<RecordReportRow>>(path, query, { params: paging })

export const queryTaskReportPageForBusiness = entryPages('/task/auth/report/queryTaskReportPageForBusiness')

export const queryEvaluateReportPageForBusiness = entryPages(
  '/task/auth/report/queryEvaluateReportPageForBusiness',
)

export const querySendListReportPageForBusiness = entryPages(
  '/task/auth/report/querySendListReportPageForBusiness',
)

export const querySummaryReportPageForBusiness = entryPages(
  '/task/auth/report/querySummaryReportPageForBusiness',
)

/** For a target the paging stands in the body, too. */
const targetEntryPages = (path: string) => (query: ReportQuery & Paging) =>
  post<Page<RecordReportRow>>(path + address`?pageNum=${query.pageNum}&pageSize=${query.pageSize}`, query)

export const getTaskReportListForTargetPage = targetEntryPages(
  '/task/auth/report/getTaskReportListForTargetPage',
)

export const queryEvaluateReportPageForTarget = targetEntryPages(
  '/task/auth/report/queryEvaluateReportPageForTarget',
)

export const querySummaryReportPageForTarget = targetEntryPages(
  '/task/auth/report/querySummaryReportPageForTarget',
)

export const queryNoticeReportPageForTarget = targetEntryPages(
  '/task/auth/report/queryNoticeReportPageForTarget',
)

/** Answers the JSON text of the arguments of the task's chat. */
export const getTaskBusinessArgs = (taskId: string) =>
  get<string | null>(address`/task/auth/message/getBusinessArgs/${taskId}`)
