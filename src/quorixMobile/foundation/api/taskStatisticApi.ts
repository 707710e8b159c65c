// Requests for work tasks and work results, for the types of report, and for statistics about reports.
import { address } from '@/common/http/address'
import type { Page, Paging } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { ColumnTitle } from '../types/menu'
import type { BusinessRecord } from '../types/record'
import type { ReportCategory, ReportMenu } from '../types/report'
import type { TaskInfo } from '../types/task'
import type {
  ReportedComment,
  ReportedMenu,
  ReportedRecord,
  WorkReportDetailQuery,
  WorkReportPersonRow,
  WorkReportQuery,
} from '../types/workReport'

const { get, load, change } = businessRequest
const remove = (url: string) => businessRequest.remove(url)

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
  /** The working time in hours. */
  spendTime?: number
}

export const queryTaskListByDay = (query: { identityId: string; queryDate: string }) =>
  get<TaskStatisticRow[]>('/task/auth/statistic/queryTaskListByDay', query)

/** Returns one page of work tasks. `kind` is the last part of the URL. It decides which list is returned. */
export const queryWorkTaskPage = <Row = TaskInfo>(query: Paging, kind: string) =>
  load<Page<Row>>(
    address`/task/auth/work/task/${kind}?pageNum=${query.pageNum}&pageSize=${query.pageSize}`,
    query,
  )

/**
 * Returns one page of a list of work results. `kind` is the last part of the URL, and decides which list is
 * returned.
 */
export const queryWorkResultPage = <Row = unknown>(query: Paging, kind: string) =>
  load<Page<Row>>(
    address`/task/auth/work/result/${kind}?pageNum=${query.pageNum}&pageSize=${query.pageSize}`,
    query,
  )

export const queryWorkTaskById = (id: string) =>
  get<TaskInfo | null>(address`/task/auth/work/task/queryWorkTaskById/${id}`)

export const deleteTasks = (ids: string) => remove(address`/task/auth/task/deletes?ids=${ids}`)

export const deleteWorks = (ids: string) => remove(address`/work/deletes?ids=${ids}`)

export const addTaskConcerned = (taskId: string) =>
  change(address`/task/auth/center/addTaskConcerned/${taskId}`, undefined, { again: 'same' })

export const cancelTaskConcerned = (taskId: string) =>
  change(address`/task/auth/center/cancelTaskConcerned/${taskId}`, undefined, { again: 'same' })

// The server spells "Report" as "Reprot" in this path.
export const findReportCategoryList = () =>
  get<ReportCategory[] | null>('/task/auth/report/category/findCurEnterpriseReprotCategoryList')

export const queryMenuListByCategoryId = (categoryId: string) =>
  get<ReportMenu[] | null>(address`/task/auth/report/category/menu/queryMenuListByCategoryId/${categoryId}`)

/**
 * Returns the menu that contains the projects to which a task can belong. The result is JSON text:
 * {`menuId`}.
 */
export const getProjectForTaskParameter = () =>
  get<string | null>('/basic/auth/parameter/getValueByCode/PROJECT_FOR_TASK')

const statistic =
  <Query, Data>(operation: string) =>
  (query: Query, paging?: Paging) =>
    load<Data | null>(`/task/auth/work/report/statistic/${operation}`, query, { params: paging })

export const queryWorkReportStatistic = statistic<WorkReportQuery, Page<WorkReportPersonRow>>('query')

export const queryReportStatistic = statistic<WorkReportDetailQuery, { subList?: ReportedMenu[] | null }>(
  'queryReportStatistic',
)

export const queryStatisticBusiness = statistic<
  WorkReportDetailQuery,
  { menuId: string; page?: Page<BusinessRecord> | null; menuTitleList?: ColumnTitle[] | null }
>('queryBusiness')

export const queryStatisticReport = statistic<WorkReportDetailQuery, Page<ReportedRecord>>('queryReport')

export const queryStatisticEvaluate = statistic<WorkReportDetailQuery, Page<ReportedComment>>('queryEvaluate')
