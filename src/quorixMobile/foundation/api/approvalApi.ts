// Requests for approval definitions and their forms, and for saving and starting an application for approval.
// The picture of a task's flow is in `taskApi`.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type {
  ApprovalCategory,
  ApprovalDefinition,
  ApprovalExecution,
  ApprovalStepResource,
} from '../types/approval'

const { get, post } = businessRequest

/**
 * Returns approval definitions by category: those of one application (a group of menus), or of all
 * applications if the id is empty.
 */
export const getApprovalCategories = (applicationId: string) =>
  post<ApprovalCategory[] | null>('/approval/auth/home/findIndexApprovalDefinitionOfCatetory', {
    applicationId,
    definitionName: null,
  })

export const getApprovalDefinition = (definitionId: string) =>
  get<ApprovalDefinition | null>(address`/approval/auth/resource/getDefinition/${definitionId}`)

export const getApprovalFormJson = (formId: string) =>
  get<{ formStructureStr?: string } | null>(address`/approval/auth/resource/getFormJsonData/${formId}`)

/** Returns the JSON text of form values that were prepared for a new application. */
export const getApprovalShareJson = (formShareId: string) =>
  get<string | null>(address`/approval/auth/resource/getShareJsonData/${formShareId}`)

export const saveApprovalExecution = (application: ApprovalExecution) =>
  post('/approval/auth/initiate/saveApprovalExecution', application, { creates: !application.id })

export const startApprovalExecution = (application: ApprovalExecution) =>
  post('/approval/auth/initiate/startApprovalExecution', application, { creates: true })

export const getApprovalButtons = (resourceId: string) =>
  get<ApprovalStepResource | null>(address`/approval/auth/resource/getButtonByResourceId/${resourceId}`)

export const getSignatureInfo = () =>
  get<{ signData?: string } | null>('/approval/auth/signature/getSignatureInfo')
