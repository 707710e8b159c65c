// Requests for the user's four lists of approvals: those that wait for the user, those that the user has
// handled, those that the user has started, and those that the user has received as a copy.
import { withQuery } from '@/common/http/address'
import { withoutNullFields } from '@/common/json'
import type { Page } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { ApprovalListQuery, ApprovalListRow } from '../types/approval'

/**
 * Creates the request for one of the lists. The server needs the page number and page size twice: in the URL
 * and in the body. Null values in `businessContentList` are kept, because the list shows "暂无数据" for them.
 */
const listAt = (path: string) => async (query: ApprovalListQuery) => {
  const answer = await businessRequest.load<Page<ApprovalListRow> | null>(
    withQuery(path, { pageNum: query.pageNum, pageSize: query.pageSize }),
    query,
    { keepsNull: true },
  )
  return { ...answer, data: withoutNullFields(answer.data, 'businessContentList') }
}

export const getRuntimeApprovalList = listAt('/approval/auth/execution/getRuntimeApprovalList')
export const getProcessedApprovalList = listAt('/approval/auth/execution/getProcessedApprovalList')
export const getMyInitiateApprovalList = listAt('/approval/auth/execution/getMyInitiateApprovalList')
export const getCcApprovalList = listAt('/approval/auth/execution/getCcApprovalList')
