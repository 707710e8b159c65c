// Requests to load the details of an approval request (for example for a day off), and to approve, reject or
// forward it.
import { businessRequest } from '../http/clients'
import type { WqspApprovalOperateVo } from '../types/approval'

const { get, change } = businessRequest

/** The status of the response if another person has already handled the task. */
export const HANDLED_BY_ANOTHER = 1000

export const getExecutionDetails = (executionId: string) =>
  get<{ executionId?: string; formData?: string } | null>('/approval/auth/execution/getExecutionDetails', {
    executionId,
    deviceType: 'h5',
  })

export const operateApproval = (wqspApprovalOperateVo: WqspApprovalOperateVo) =>
  change('/approval/auth/execution/operateApproval', wqspApprovalOperateVo, { again: 'refused' })
