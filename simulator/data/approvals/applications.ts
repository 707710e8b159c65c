// Applications that somebody must approve, for example for leave. They belong to the first company. 23 of
// them wait for a decision by 王芳. She has also submitted some, approved some, and received copies of others.
import type { ApprovalFormData, WqspApprovalOperateVo } from '@/quorixMobile/foundation/types/approval'
import { sampleDay, sampleTime } from '../../world/clock'
import { COMPANY } from '../../world/units'
import { leaveTypes } from '../formLookups'
import { approvalForms, COST_KINDS, HOSTILE_TITLE, hostileForm, SEAL_KINDS } from './forms'

export interface Application {
  executionId: string
  enterpriseId: string
  definitionId: string
  /** The identity of the applicant. */
  identityId: string
  /**
   * "returned" means that the applicant has to correct the form and submit it again. Until then, the
   * application is in the applicant's own list of tasks.
   */
  state: 'draft' | 'running' | 'approved' | 'rejected' | 'returned'
  formData: string
  /** When the application was submitted, or when the draft was last saved. */
  time: string
  stepIndex: number
  /**
   * The identities that may handle the current task. If undefined, the current step says who may handle it.
   */
  holderIds?: string[]
  /** The identities that have received a copy. */
  reporterIds: string[]
  /** The decisions so far. Each of them has ended one task. */
  operations: (Partial<WqspApprovalOperateVo> & { identityId: string; time: string })[]
  /** The title and the summary. If undefined, they are derived from the form. */
  title?: string
  briefData?: string
  /** The record for which the application was made, and its menu. */
  menuId?: string
  businessId?: string
}

type Content = Pick<Application, 'definitionId' | 'formData'>

function content(
  definitionId: string,
  structure: object,
  businessdata: Record<string, unknown>,
  kindName?: string,
): Content {
  const formData: ApprovalFormData = {
    structure,
    businessdata,
    showdata: { ...businessdata, select_kind: kindName },
  }
  return { definitionId, formData: JSON.stringify(formData) }
}

const inTurn = <Item>(items: Item[], index: number) => items[index % items.length]!

const LEAVE_REASONS = [
  '回乡探望父母',
  '感冒发烧，需要就医休息',
  '办理房屋过户手续',
  '上周末参加展会，申请调休',
]
const COST_REASONS = ['杭州客户回访的往返车票', '接待远航物流考察团', '采购打印纸和硒鼓']

function leave(index: number, structure: object = approvalForms['form-leave']) {
  const { code, name } = inTurn(leaveTypes, index)
  const period = { date_start: sampleDay(2 + index), number_days: 1 + (index % 3) }
  const values = { select_kind: code, ...period, textarea_reason: inTurn(LEAVE_REASONS, index) }
  return content('definition-leave', structure, values, name)
}

function expense(index: number) {
  const [kind, name] = inTurn(Object.entries(COST_KINDS), index)
  const values = {
    select_kind: kind,
    money_amount: 186.5 + index * 137,
    textarea_reason: inTurn(COST_REASONS, index),
  }
  return content('definition-expense', approvalForms['form-expense'], values, name)
}

function seal(textarea_reason: string) {
  const values = { select_kind: 'contract', textarea_reason }
  return content('definition-seal', approvalForms['form-seal'], values, SEAL_KINDS.contract)
}

const application = (
  id: string,
  applicant: string,
  daysAgo: number,
  details: Content & Partial<Application>,
): Application => ({
  executionId: `execution-${id}`,
  enterpriseId: COMPANY,
  identityId: `identity-${applicant}`,
  state: 'running',
  time: sampleTime(-daysAgo, '09:20'),
  stepIndex: 0,
  reporterIds: [],
  operations: [],
  ...details,
})

const handled = (loginName: string, daysAgo: number, buttonId = 'approve', comment = '同意') => ({
  identityId: `identity-${loginName}`,
  time: sampleTime(-daysAgo, '15:40'),
  buttonId,
  comment,
})

const waiting = (index: number) =>
  application(String(index + 1), index % 3 === 2 ? 'zhangmin' : 'liqiang', index + 1, {
    ...(index % 2 ? expense((index - 1) / 2) : leave(index / 2)),
  })

export const applicationsForApproval = (): Application[] => [
  ...Array.from({ length: 21 }, (_, index) => waiting(index)),
  application('hostile', 'chenjie', 3, { ...leave(0, hostileForm), title: HOSTILE_TITLE }),
  application('broken', 'liqiang', 30, { ...leave(1), formData: '{"structure":', briefData: '{"假别":' }),

  application('draft', 'wangfang', 1, { ...leave(2), state: 'draft' }),
  application('record', 'wangfang', 2, {
    ...seal('云栖智能年度服务合同'),
    state: 'draft',
    menuId: 'menu-seal',
    businessId: 'seal-1',
  }),
  application('sent', 'wangfang', 4, expense(1)),
  application('rejected', 'wangfang', 12, {
    ...expense(4),
    state: 'rejected',
    operations: [handled('chenjie', 11, 'reject', '请补充发票')],
  }),

  application('second-step', 'liqiang', 5, {
    ...leave(3),
    stepIndex: 1,
    operations: [handled('wangfang', 4)],
  }),
  application('finished', 'liqiang', 9, {
    ...expense(2),
    state: 'approved',
    stepIndex: 1,
    operations: [handled('wangfang', 8), handled('zhangmin', 7)],
  }),
  application('copied', 'liqiang', 6, {
    ...leave(5),
    stepIndex: 1,
    reporterIds: ['identity-wangfang'],
    operations: [handled('chenjie', 5)],
  }),
]
