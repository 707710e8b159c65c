import { sampleTime } from '../../world/clock'
import { customerLinkValue, customerPhone } from './customerRecords'
import { button, plainButtons } from './sampleButtons'
import { choices, form, formTitle, widget } from './sampleForm'
import { column, systemColumn, type MenuSeed, type SampleMenu } from './sampleMenu'

const visits = [
  { customer: 1, subject: '演示年度服务方案', way: 'onSite', result: '对方认可方案，要求补充报价明细。' },
  { customer: 1, subject: '初次电话沟通', way: 'phone', result: '了解了现有系统的使用情况。' },
  { customer: 3, subject: '确认样品规格', way: 'online', result: '规格已确认，本周寄出样品。' },
  { customer: 1, subject: '行业展会交流', way: 'onSite', result: '交换了联系方式，约定会后电话沟通。' },
]

const visitMenu: SampleMenu = {
  meta: {
    menuId: 'menu-visit',
    menuName: '拜访记录',
    instantRoute: 'visit',
    parentId: 'menu-customer',
    menuArgsJson: JSON.stringify({ mobileTopBroadCast: 'banner-visits' }),
  },
  titleKey: 'input_subject',
  form: form([
    formTitle('拜访记录'),
    widget('input_subject', '拜访主题', { required: true, placeholder: '请输入拜访主题' }),
    widget('businessinput_customer', '客户', { dialogId: 'dialog-customer' }),
    widget('input_phone', '联系电话', { placeholder: '请输入手机号' }),
    widget('radio_way', '拜访方式', {
      options: choices({ onSite: '上门', phone: '电话', online: '线上' }),
      showLabel: true,
      defaultValue: 'onSite',
    }),
    widget('textarea_result', '拜访结果', { placeholder: '请输入拜访结果' }),
  ]),
  columns: [
    column('businessinput_customer', '客户'),
    column('radio_way', '拜访方式'),
    systemColumn('create_date', '登记时间'),
  ],
  buttons: { ...plainButtons, create: [...plainButtons.create, button('1001', '保存并查看')] },
}

const visitRecords = () =>
  visits.map(({ customer, subject, way, result }, index) => ({
    id: `visit-${index + 1}`,
    parentId: `customer-${customer}`,
    createDate: sampleTime(-index, '17:30'),
    values: {
      input_subject: subject,
      businessinput_customer: customerLinkValue(customer),
      input_phone: customerPhone(customer),
      radio_way: way,
      textarea_result: result,
    },
  }))

const workMenu: SampleMenu = {
  meta: { menuId: 'menu-work', menuName: '今日工作', instantRoute: 'work' },
  titleKey: 'input_subject',
  form: form([widget('input_subject', '工作内容', { required: true, placeholder: '请输入工作内容' })]),
  columns: [systemColumn('create_date', '登记时间')],
  buttons: plainButtons,
  component: {
    componentName: '今日工作',
    componentArgs: JSON.stringify([{ key: 'date_dailyWorkTime' }]),
    timerTriggerFlag: '1',
    wqspApplicationLinkResourceMeta: { linkResouceUrl: 'TodayWork' },
  },
}

export default [{ menu: visitMenu, records: visitRecords }, { menu: workMenu }] satisfies MenuSeed[]
