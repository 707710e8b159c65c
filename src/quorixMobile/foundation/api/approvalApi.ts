// Requests for approvals. A user asks for an approval, for example for a day off, and others approve, reject or
// forward the request. The picture with the steps of an approval is loaded by `taskApi`.
import { address, withQuery } from '@/common/http/address'
import { withoutNullFields } from '@/common/json'
import type { Page } from '@/common/types/envelope'
import { businessRequest } from '../http/clients'
import type {
  ApprovalCategory,
  ApprovalDefinition,
  ApprovalExecution,
  ApprovalListQuery,
  ApprovalListRow,
  ApprovalStepResource,
  WqspApprovalOperateVo,
} from '../types/approval'

const { get, load, change } = businessRequest

/**
 * Returns approval definitions (types of approval, for example for a day off) by category. If `applicationId`
 * is empty, returns the definitions of all applications (groups of menus).
 */
export const getApprovalDefinitionsByCategory = (applicationId: string) =>
  load<ApprovalCategory[] | null>('/approval/auth/home/findIndexApprovalDefinitionOfCatetory', {
    applicationId,
    definitionName: null,
  })

export const getApprovalDefinition = (definitionId: string) =>
  get<ApprovalDefinition | null>(address`/approval/auth/resource/getDefinition/${definitionId}`)

export const getApprovalFormJson = (formId: string) =>
  get<{ formStructureStr?: string } | null>(address`/approval/auth/resource/getFormJsonData/${formId}`)

/**
 * Returns the values with which the form for a new approval request starts, as JSON text. Only for forms that
 * the user has opened with a link.
 */
export const getApprovalShareJson = (formShareId: string) =>
  get<string | null>(address`/approval/auth/resource/getShareJsonData/${formShareId}`)

export const saveApprovalExecution = (application: ApprovalExecution) =>
  change('/approval/auth/initiate/saveApprovalExecution', application, {
    again: application.id ? 'same' : 'copies',
  })

export const startApprovalExecution = (application: ApprovalExecution) =>
  change('/approval/auth/initiate/startApprovalExecution', application, { again: 'copies' })

/** Returns the buttons and the settings of one step of an approval. */
export const getApprovalButtons = (stepResourceId: string) =>
  get<ApprovalStepResource | null>(address`/approval/auth/resource/getButtonByResourceId/${stepResourceId}`)

export const getSignatureInfo = () =>
  get<{ signData?: string } | null>('/approval/auth/signature/getSignatureInfo')

/** The status of the response if another person has already handled the task. */
export const HANDLED_BY_ANOTHER = 1000

export const getExecutionDetails = (executionId: string) =>
  get<{ executionId?: string; formData?: string } | null>('/approval/auth/execution/getExecutionDetails', {
    executionId,
    deviceType: 'h5',
  })

export const operateApproval = (wqspApprovalOperateVo: WqspApprovalOperateVo) =>
  change('/approval/auth/execution/operateApproval', wqspApprovalOperateVo, { again: 'refused' })

/**
 * Creates the request for one of the user's four lists of approvals: those that wait for the user, those that
 * the user has handled, those that the user has started, and those that the user has received as a copy.
 * The server needs the page number and page size twice: in the URL and in the body. Null values in
 * `businessContentList` are kept, because the list shows "暂无数据" for them.
 */
const listAt = (path: string) => async (query: ApprovalListQuery) => {
  const answer = await load<Page<ApprovalListRow> | null>(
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
