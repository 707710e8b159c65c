// The four personal lists of approvals.
import { withQuery } from '@/common/http/address'
import { withoutUnset } from '@/common/json'
import type { Page } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type { ApprovalListQuery, ApprovalListRow } from '../types/approval'

/** The page travels both in the address and in the body. A field of an application that has no value stays null. */
const listAt = (path: string) => async (query: ApprovalListQuery) => {
  const answer = await businessRequest.post<Page<ApprovalListRow> | null>(
    withQuery(path, { pageNum: query.pageNum, pageSize: query.pageSize }),
    query,
    { keepsNull: true },
  )
  return { ...answer, data: withoutUnset(answer.data, 'businessContentList') }
}

export const getRuntimeApprovalList = listAt('/approval/auth/execution/getRuntimeApprovalList')
export const getProcessedApprovalList = listAt('/approval/auth/execution/getProcessedApprovalList')
export const getMyInitiateApprovalList = listAt('/approval/auth/execution/getMyInitiateApprovalList')
export const getCcApprovalList = listAt('/approval/auth/execution/getCcApprovalList')
