import { sampleDay, sampleTime } from '../../world/clock'
import { customerLinkValue } from './customerRecords'
import { plainButtons } from './sampleButtons'
import { choices, form, formTitle, widget } from './sampleForm'
import { column, inTurn, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const subjects = [
  '确认演示时间',
  '补发报价明细',
  '询问预算审批进度',
  '寄送样品',
  '回复合同条款疑问',
  '约财务核对开票信息',
  '邀请参观样板项目',
  '提醒确认培训名单',
  '回访试用感受',
  '同步实施计划',
  '询问二期需求',
  '节前问候',
]

const followUpMenu: SampleMenu = {
  meta: { menuId: 'menu-followUp', menuName: '跟进提醒', instantRoute: 'followUp' },
  titleKey: 'input_subject',
  form: form([
    formTitle('跟进提醒'),
    widget('input_subject', '跟进事项', { required: true, placeholder: '请输入跟进事项' }),
    widget('businessinput_customer', '客户', { dialogId: 'dialog-customer' }),
    widget('date_due', '跟进日期', { type: 'date', format: 'yyyy-MM-dd', valueFormat: 'yyyy-MM-dd' }),
    widget('radio_state', '状态', {
      options: choices({ open: '待跟进', done: '已完成' }),
      showLabel: true,
      defaultValue: 'open',
    }),
  ]),
  columns: [
    column('date_due', '跟进日期'),
    column('radio_state', '状态'),
    systemColumn('identity_id', '登记人'),
  ],
  buttons: plainButtons,
}

/**
 * The follow-ups with the first customer. Some belong to the record of a visit, the others to the customer's
 * record.
 */
const followUps = () =>
  subjects.map((input_subject, index) => ({
    id: `followUp-${index + 1}`,
    parentId: index % 4 === 1 ? `visit-${1 + (index % 2)}` : 'customer-1',
    createDate: sampleTime(-index, '11:20'),
    identityId: inTurn(['identity-liqiang', 'identity-wangfang'], index),
    values: {
      input_subject,
      businessinput_customer: customerLinkValue(1),
      date_due: sampleDay(3 - index),
      radio_state: index < 4 ? 'open' : 'done',
    },
  }))

export default [{ menu: followUpMenu, records: followUps }] satisfies MenuSeed[]
