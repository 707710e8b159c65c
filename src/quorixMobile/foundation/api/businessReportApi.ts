// Requests for the tasks, reports, comments, dispatches and summaries of a record or a target (a goal). Each
// request loads one page.
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { RecordReportRow, ReportQuery } from '../types/report'
import type { TaskInfo, TaskPageQuery } from '../types/task'

const { get, load } = businessRequest

export const getBusinessTaskListPage = (query: TaskPageQuery) =>
  load<Page<TaskInfo>>(
    address`/task/auth/task/getBusinessTaskListPage?pageNum=${query.pageNum}&pageSize=${query.pageSize}`,
    query,
  )

const entryPages = (path: string) => (query: ReportQuery, paging: Paging) =>
  load<Page<RecordReportRow>>(path, query, { params: paging })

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

/**
 * Creates a function that loads one type of feedback about a target (a goal), for example its reports or its
 * notices. The server needs the page number and page size twice: in the URL and in the body.
 */
const targetEntryPages = (path: string) => (query: ReportQuery & Paging) =>
  load<Page<RecordReportRow>>(path + address`?pageNum=${query.pageNum}&pageSize=${query.pageSize}`, query)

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

/** Returns the JSON text that the shell needs to open the chat about a task. */
export const getTaskBusinessArgs = (taskId: string) =>
  get<string | null>(address`/task/auth/message/getBusinessArgs/${taskId}`)
