// Approval definitions and their forms; saving and starting an application. A task's flow picture is in taskApi.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'
import type {
  ApprovalCategory,
  ApprovalDefinition,
  ApprovalExecution,
  ApprovalStepResource,
} from '../types/approval'

const { get, post } = businessRequest

/** With an empty id, those of all applications. */
export const getApprovalCategories = (applicationId: string) =>
  post<ApprovalCategory[] | null>('/approval/auth/home/findIndexApprovalDefinitionOfCatetory', {
    applicationId,
    definitionName: null,
  })

export const getApprovalDefinition = (definitionId: string) =>
  get<ApprovalDefinition | null>(address`/approval/auth/resource/getDefinition/${definitionId}`)

export const getApprovalFormJson = (formId: string) =>
  get<{ formStructureStr?: string } | null>(address`/approval/auth/resource/getFormJsonData/${formId}`)

/** Answers prepared values, as JSON text. */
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
