import type { Page, Paging } from '@/common/types/envelope'
import type { SelectedUser } from '@/common/types/people'
import { queryTaskReportPageForBusiness } from '../api/businessReportApi'
import { limitsTime, timeCodeCondition, type TimeFilter } from '../filters/timePresets'
import { useFilteredPages } from '../filters/useFilteredPages'
import type { RecordReportRow, ReportMenu, ReportQuery } from '../types/report'

export type ReportType = ReportMenu & { categoryId: string }

export interface ReportFilterResult extends TimeFilter {
  reportType?: ReportType
  userList: SelectedUser[]
}

type ReportRequest = (query: ReportQuery & Paging, paging: Paging) => Promise<{ data: Page<RecordReportRow> }>

/**
 * Converts the filter to search conditions. The category is only sent for reports about a target (a goal),
 * because only their query contains a `categoryId`.
 */
const conditionsOf = (filter: ReportFilterResult, { categoryId }: ReportQuery): ReportQuery => ({
  // The server expects an empty text here. The id of the record or target is in another field of the query.
  bizId: '',
  reportTypeMenuId: filter.reportType?.menuId,
  ...(categoryId !== undefined && { categoryId: filter.reportType?.categoryId }),
  reportIdentityIds: filter.userList.map(({ identityId }) => identityId),
  ...timeCodeCondition(filter.specificCondition, filter.minTime, filter.maxTime),
})

/**
 * Loads the reports that match `query`, page by page. The user can filter them. For the reports about a
 * target (a goal), pass another `request`.
 */
export const useReportPages = (
  query: () => ReportQuery,
  { request = queryTaskReportPageForBusiness }: { request?: ReportRequest } = {},
) =>
  useFilteredPages<RecordReportRow, ReportFilterResult>({
    pageSize: 5,
    keyOf: ({ taskReportId }) => taskReportId,
    narrows: ({ reportType, userList, specificCondition }) =>
      reportType !== undefined || userList.length > 0 || limitsTime(specificCondition),
    async load(paging, filter) {
      const own = query()
      return (await request({ ...own, ...(filter && conditionsOf(filter, own)), ...paging }, paging)).data
    },
  })

export type ReportPages = ReturnType<typeof useReportPages>
