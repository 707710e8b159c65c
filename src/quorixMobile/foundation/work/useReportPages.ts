import type { SelectedUser } from '@/common/types/people'
import { queryTaskReportPageForBusiness } from '../api/businessReportApi'
import { limitsTime, timeCondition, type TimeFilter } from '../filters/timePresets'
import { useFilteredPages } from '../filters/useFilteredPages'
import type { RecordReportRow, ReportMenu, ReportQuery } from '../types/report'

export type ReportType = ReportMenu & { categoryId: string }

export interface ReportFilterResult extends TimeFilter {
  reportType?: ReportType
  userList: SelectedUser[]
}

const conditionsOf = (filter: ReportFilterResult): ReportQuery => ({
  bizId: '',
  reportTypeMenuId: filter.reportType?.menuId,
  reportIdentityIds: filter.userList.map(({ identityId }) => identityId),
  ...timeCondition(filter.specificCondition, filter.minTime, filter.maxTime),
})

/** The pages of the reports that `query` names. */
export const useReportPages = (query: () => ReportQuery) =>
  useFilteredPages<RecordReportRow, ReportFilterResult>({
    pageSize: 5,
    keyOf: ({ businessId }) => businessId,
    narrows: ({ reportType, userList, specificCondition }) =>
      reportType !== undefined || userList.length > 0 || limitsTime(specificCondition),
    async load(paging, filter) {
      const body = { ...query(), ...(filter && conditionsOf(filter)), ...paging }
      return (await queryTaskReportPageForBusiness(body, paging)).data
    },
  })

export type ReportPages = ReturnType<typeof useReportPages>
