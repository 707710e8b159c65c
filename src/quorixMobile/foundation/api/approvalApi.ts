// Requests for a user who asks for an approval: to load the types of approval and their forms, and to save
// and send the approval request. The picture with the steps of an approval is loaded by `taskApi`.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type {
  ApprovalCategory,
  ApprovalDefinition,
  ApprovalExecution,
  ApprovalStepResource,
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
