// Types of the approval service. An "execution" is one application for approval, which has been saved or
// started.
import type { Paging } from '@/common/types/envelope'

/** The page that opens when a user wants to fill in an application. */
export interface ApprovalLinkResource {
  /** "1": the shell's attendance screen. */
  mobileFormType?: string
  /** The folder of a module. `h5LocalUrl` is the route of a page in this module. */
  h5LocalKey?: string
  h5LocalUrl?: string
  /** A URL that is loaded in the same web view. */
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
  /** Missing for a new application. */
  id?: string
  approvalDefinitionId: string
  /** JSON text of an `ApprovalFormData`. */
  formData: string
  taskId?: string
}

/**
 * The content of an application. The applicant's device writes all of it, even the form definition, so the
 * definition must not be trusted.
 */
export interface ApprovalFormData<Definition = object> {
  structure: Definition
  businessdata: Record<string, unknown>
  showdata: Record<string, unknown>
  /**
   * The display texts for choices in tables, for people who read the application. Only this app writes this
   * field, and leaves it out if there are no such texts.
   */
  celltexts?: Record<string, unknown>
  /**
   * The hidden fields and containers that a script has made visible. Readers need this list, because no
   * script runs for them. Only this app writes this field.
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
  /** "0": the application has been saved, but never started. */
  status?: string
  statusName?: string
  executionStatusName?: string
  nodeName?: string
  approvalDefinitionId: string
  /**
   * The menu of the record from which a saved application was created. `businessId` is the id of this record.
   */
  menuId?: string
  businessId?: string
  /** May contain HTML. */
  executionTitle?: string
  initiatorName?: string
  initiationTime?: string
  initiateStartTime?: string
  /** JSON text of an object with labels as keys, or of a list of {`name`, `value`}. */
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
  status: 'uploading' | 'success'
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
 * What a user sends to handle an approval task. `comment` and `signature` are missing if the user has not
 * touched them. They are empty texts if the user has deleted their content.
 */
export interface WqspApprovalOperateVo {
  buttonId: string
  taskId: string
  /** The person to whom the task is forwarded. */
  extra?: string
  comment?: string
  signature?: string
  attachment: ApprovalUploadItem[]
  picture: ApprovalUploadItem[]
  customExecuteIds: string[]
  customReportIds: string[]
}
