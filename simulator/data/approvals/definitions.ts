// What members of the first company can apply for, and the steps that approve each application.
import type { ApprovalDefinition } from '@/quorixMobile/foundation/types/approval'
import { svg } from '../../world/sampleFiles/svg'
import { COMPANY } from '../../world/units'
import type { ApprovalFormId } from './forms'

export const BUTTON_NAMES = {
  approve: '同意',
  reject: '驳回',
  finish: '同意并结束',
  sendBack: '驳回至申请人重新填写',
  forward: '转交',
}
export type ButtonId = keyof typeof BUTTON_NAMES

export const stepResources: Record<string, { buttonIds: ButtonId[]; settings?: object }> = {
  'resource-department': { buttonIds: ['approve', 'reject', 'finish', 'sendBack'] },
  'resource-plain': { buttonIds: ['approve', 'reject'] },
  'resource-costs': {
    buttonIds: ['approve', 'sendBack', 'reject'],
    settings: {
      approvalCommentLabel: '审核意见',
      approvalImageLabel: '票据照片',
      approvalFileLabel: '补充材料',
      approvalUserLabel: '复核人',
      hideReport: true,
    },
  },
  'resource-forward': { buttonIds: ['forward'] },
}

export interface Step {
  name: string
  /** The first segment in the path of the page on which this step is handled. */
  page: string
  resourceId: string
  /** The identities that may handle this step. One of them is enough. */
  holderIds: string[]
}

const step = (name: string, page: string, resource: string, ...holders: string[]): Step => ({
  name,
  page,
  resourceId: `resource-${resource}`,
  holderIds: holders.map((loginName) => `identity-${loginName}`),
})

export interface DefinitionSeed extends ApprovalDefinition {
  enterpriseId: string
  categoryId: keyof typeof CATEGORY_NAMES
  applicationId: string
  originalFormId?: ApprovalFormId
  steps?: Step[]
}

export const CATEGORY_NAMES = { 'category-people': '假勤管理', 'category-office': '财务行政' }

const people = { enterpriseId: COMPANY, categoryId: 'category-people', applicationId: 'app-people' } as const
const office = { enterpriseId: COMPANY, categoryId: 'category-office', applicationId: 'app-office' } as const

export const approvalDefinitions: DefinitionSeed[] = [
  {
    ...people,
    definitionId: 'definition-leave',
    definitionCode: 'LEAVE',
    definitionName: '请假申请',
    icon: 'application-people',
    remarks: '请假三天以上须提前一周申请。\n病假请在返岗后三个工作日内补交证明。',
    originalFormId: 'form-leave',
    wqspApplicationLinkResourceMeta: {
      h5LinkResouceUrl: '/#/approvestartform/definition-leave/@{formShareId}',
    },
    steps: [
      step('部门审批', 'approveoperationusersign', 'department', 'wangfang', 'chenjie'),
      step('人事备案', 'approveoperation', 'plain', 'zhangmin'),
    ],
  },
  {
    ...people,
    definitionId: 'definition-clock',
    definitionCode: 'CLOCK_IN',
    definitionName: '补卡申请',
    icon: 'application-tasks',
    wqspApplicationLinkResourceMeta: { mobileFormType: '1' },
  },
  {
    ...office,
    definitionId: 'definition-expense',
    definitionCode: 'EXPENSE',
    definitionName: '费用报销',
    icon: 'application-finance',
    originalFormId: 'form-expense',
    wqspApplicationLinkResourceMeta: {
      h5LinkResouceUrl: '/#/approvestartform/definition-expense/share-trip',
    },
    steps: [
      step('主管审核', 'approveoperationuser', 'costs', 'wangfang', 'chenjie'),
      step('财务复核', 'approveoperationsign', 'plain', 'zhangmin'),
    ],
  },
  {
    ...office,
    definitionId: 'definition-seal',
    definitionCode: 'SEAL',
    definitionName: '用印申请',
    icon: 'application-office',
    originalFormId: 'form-seal',
    wqspApplicationLinkResourceMeta: {
      h5LocalKey: 'quorixMobile',
      h5LocalUrl: 'index.html#/approvestartform/definition-seal/@{formShareId}',
    },
    steps: [step('办公室审批', 'approveoperation', 'plain', 'zhangmin')],
  },
  {
    ...office,
    definitionId: 'definition-scrap',
    definitionCode: 'SCRAP',
    definitionName: '固定资产报废处置申请单',
  },
]

const flourish = svg(
  400,
  200,
  '<path d="M70 62l84-10M80 100l64-8M112 58l-4 88M56 152l112-14M206 68l128-14M244 40l6 44M298 34l-8 44M266 84l8 12M204 112l140-14M262 108q-8 40-52 62M258 128q56-14 46 14t-34 22" fill="none" stroke="#000" stroke-width="5" stroke-linecap="round"/>',
)

export const storedSignatures: Record<string, string> = {
  'identity-wangfang': `data:image/svg+xml,${encodeURIComponent(flourish)}`,
}
