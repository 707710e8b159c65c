// Types of the approval service. An application for approval is a completed form that other people must
// approve. The service calls an application "execution".
import type { Paging } from '@/common/types/envelope'

/**
 * The page on which users fill in an application for approval. It can be a page of the native app, a page of
 * one of our modules, or a web page.
 */
export interface ApprovalLinkResource {
  /** "1": the page for attendance in the native app. */
  mobileFormType?: string
  /** The folder name of the module that contains the page. The route of the page is `h5LocalUrl`. */
  h5LocalKey?: string
  h5LocalUrl?: string
  /** The URL of a web page. It opens in the same web view. */
  h5LinkResouceUrl?: string
}

export interface ApprovalDefinition {
  definitionId: string
  definitionCode: string
  definitionName?: string
  icon?: string
  remarks?: string
  originalFormId?: string
  wqspApplicationLinkResourceMeta?: ApprovalLinkResource | null
}

export interface ApprovalCategory {
  categoryId: string
  categoryName: string
  definitionList?: ApprovalDefinition[] | null
}

export interface ApprovalExecution {
  /** Missing for a new application for approval. */
  id?: string
  approvalDefinitionId: string
  /** JSON text of an `ApprovalFormData`. */
  formData: string
  taskId?: string
}

/**
 * The content of an application for approval. Do not trust this content, not even the form definition,
 * because all of it comes from the applicant's device.
 */
export interface ApprovalFormData<Definition = object> {
  structure: Definition
  businessdata: Record<string, unknown>
  showdata: Record<string, unknown>
  /**
   * The display texts of choice fields that are inside tables. Needed when somebody reads the application.
   * Missing if there are no such texts. Only this app writes this field.
   */
  celltexts?: Record<string, unknown>
  /**
   * The fields and containers that a script has shown to the applicant, although they were hidden at first.
   * When another person reads the application, no scripts run. The form then uses this list to show these
   * fields, too. Only this app writes this list.
   */
  shownfields?: string[]
}

export interface ApprovalListQuery extends Paging {
  approvalApplicationId: string
  executionTitle?: string
  categoryId?: string
}

export interface ApprovalListRow {
  taskId: string
  executionId: string
  /** "0": the application for approval has been saved, but never started. */
  status?: string
  statusName?: string
  executionStatusName?: string
  nodeName?: string
  approvalDefinitionId: string
  /**
   * `menuId` and `businessId` identify the record from which the user has created the application for
   * approval. They are only used until the application is started.
   */
  menuId?: string
  businessId?: string
  /** May contain HTML. */
  executionTitle?: string
  initiatorName?: string
  initiationTime?: string
  initiateStartTime?: string
  /**
   * The fields that the list shows, as JSON text. The text contains an object with labels as keys, or a list
   * of {`name`, `value`}.
   */
  briefData?: string
  businessContentList?: Record<string, unknown> | null
}

export interface ApprovalButton {
  id: string
  buttonName: string
}

export interface ApprovalStepResource {
  resourceButtonList?: ApprovalButton[] | null
  /** JSON text with the labels and settings of this approval step. */
  resourceArgs?: string
}

export interface ApprovalUploadItem {
  key: string
  url: string
  percent: number
  /** "error": the upload got no response. The user can retry it. */
  status: 'uploading' | 'success' | 'error'
  name: string
  fileName: string
  fileSize: number
  fileType: string
  /** Only attachments have `size` and `createTime`. */
  size?: string
  createTime?: string
  id?: string
  fileId?: string
}

/**
 * What a user sends to approve or reject an application, or to forward it. If the user has not changed
 * `comment` or `signature`, the field is missing. If the user has deleted its content, it is an empty text.
 */
export interface WqspApprovalOperateVo {
  buttonId: string
  taskId: string
  /** The person to whom the user forwards the task. */
  extra?: string
  comment?: string
  signature?: string
  attachment: ApprovalUploadItem[]
  picture: ApprovalUploadItem[]
  customExecuteIds: string[]
  customReportIds: string[]
}
