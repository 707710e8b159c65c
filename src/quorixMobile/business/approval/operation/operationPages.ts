// The five pages on which a user acts on an approval task, and what each of them contains.
import { readJsonRecord } from '@/common/json'
import { asText } from '@/common/text/asText'
import type { ApprovalButton } from '@/quorixMobile/foundation/types/approval'

export interface OperationPage {
  hasSignature?: boolean
  /** If set, the user can choose approvers and reporters (报告人). */
  hasPeople?: boolean
  /** If set, the administrator can hide the reporters with the setting `hideReport` of the approval step. */
  mayHideReport?: boolean
  /**
   * If set, the page forwards the task to another person. The user must choose this person, and the labels
   * are different.
   */
  isForward?: boolean
}

export const OPERATION_PAGES = {
  ApprovalOperation: {},
  ApprovalOperationSign: { hasSignature: true },
  ApprovalOperationUser: { hasPeople: true, mayHideReport: true },
  ApprovalOperationUserSign: { hasPeople: true, hasSignature: true },
  ApprovalForward: { isForward: true },
} satisfies Record<string, OperationPage>

export type OperationPageName = keyof typeof OPERATION_PAGES

const FORWARD_TEXTS = {
  comment: '转交意见',
  commentHint: '请填写转交意见',
  pictures: '图片',
  attachments: '附件',
  approvers: undefined,
  reporters: undefined,
}

/**
 * Returns the labels of an operation page. `resourceArgs` contains the settings of the approval step. They
 * can replace the default labels. If the label for approvers or reporters is undefined, their row is hidden.
 */
export function operationFieldLabels(page: OperationPage, resourceArgs?: string) {
  if (page.isForward) return FORWARD_TEXTS
  const settings = readJsonRecord(resourceArgs) ?? {}
  const label = (key: string, usual: string) => asText(settings[key]) || usual
  const comment = label('approvalCommentLabel', '审批意见')
  const hasReporters = page.hasPeople && !(page.mayHideReport && settings.hideReport)
  return {
    comment: `${comment}：`,
    commentHint: `请输入${comment}`,
    pictures: `${label('approvalImageLabel', '图片')}：`,
    attachments: `${label('approvalFileLabel', '附件')}：`,
    approvers: page.hasPeople ? `${label('approvalUserLabel', '审批人')}：` : undefined,
    reporters: hasReporters ? `${label('approvalReportLabel', '报告人')}：` : undefined,
  }
}

const BUTTONS_IN_FOOTER = 2

/**
 * Decides which buttons are in the footer, and which are in the sheet behind the button 更多. `slotCount` is
 * the number of columns in the footer, including 更多 and 取消.
 */
export function footerSlots(buttons: ApprovalButton[]) {
  const inFooter = buttons.slice(0, BUTTONS_IN_FOOTER)
  const inSheet = buttons.slice(BUTTONS_IN_FOOTER)
  return { inFooter, inSheet, slotCount: Math.max(2, inFooter.length + (inSheet.length ? 2 : 1)) }
}
