/*
 * Defines a plan of customer visits as a subject and a table with one row per customer. Within a
 * row, the customer link fills the address, filters the contacts and limits the targets. The
 * remaining columns hold a device from an external page and a free or linked reason.
 */
import { devicePickerOptions, externalDevices } from '../../data/externalDevices'
import { customerAddress, customerLinkValue } from '../../data/menus/customerRecords'
import { copy } from '../../data/menus/sampleLinks'
import { card, field, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * The name refers to a column of the table, as the form has no such field outside it.
 */
const ofCustomer = { key: 'businessinput_customer', value: 'businessinput_customer', type: '2' }

/**
 * The repeat check is set on the customer column and shows its own message when a customer is
 * already planned. The names in dynamicData, filterData and queryBaseKeys are columns too, so a
 * renamed column must be changed there as well.
 */
const visits = field('table_visits', '回访对象', {
  defaultValue: [],
  showAdd: true,
  showDel: true,
  showIndex: true,
  mobileMarginTop: 12,
  mobileMarginLeft: 12,
  mobileMarginRight: 12,
  options: [
    field('businessinput_customer', '客户', {
      required: true,
      width: 220,
      dialogId: 'dialog-customer',
      isSelect: true,
      placeholder: '请选择客户',
      validatorRepeatCheck: true,
      validateRepeatMessage: '该客户已在计划中',
      dynamicData: [copy('input_address')],
    }),
    field('input_address', '地址', { width: 200 }),
    field('businessinput_contact', '联系人', {
      width: 160,
      dialogId: 'dialog-contact',
      filterData: { 'menu-contact': { changeClear: true, fields: [ofCustomer] } },
    }),
    field('targetselect_target', '所属目标', {
      width: 180,
      queryBaseKeys: { parentBusinessKey: 'businessinput_customer' },
    }),
    field('thirdPlugins_device', '检查设备', { width: 160, ...devicePickerOptions(location.port) }),
    field('businessobject_reason', '事由', {
      width: 200,
      namePlaceholder: '事由',
      descPlaceholder: '补充说明',
    }),
  ],
})

/**
 * The rows use customers 11 and 12, so the record passes the repeat check. The reason comes in two
 * shapes: a typed name with a description, or a link with id, name and type. The second row leaves
 * out target and device, which are not required.
 */
export default {
  name: '回访计划',
  about:
    'Links, a target, an external record and an object in rows. No customer can stand in two rows. The desktop has the target.',
  order: 76,
  definition: {
    list: [
      card('grid_plan', '计划', [field('input_subject', '主题', { required: true })]),
      visits,
      submitButton('提交计划'),
    ],
    config: { labelWidth: 80, dataSource: [SAVE] },
  },
  values: {
    input_subject: '第四季度重点客户回访',
    table_visits: [
      {
        businessinput_customer: customerLinkValue(11),
        input_address: customerAddress(11),
        targetselect_target: [{ targetId: 'plan-11-2', targetName: '实施与培训' }],
        thirdPlugins_device: externalDevices[2],
        businessobject_reason: { name: '系统试运行满月', desc: '了解仓库人员的使用情况' },
      },
      {
        businessinput_customer: customerLinkValue(12),
        input_address: customerAddress(12),
        businessobject_reason: { id: 'task-fair', name: '秋季展会筹备', type: '1' },
      },
    ],
  },
} satisfies Sample
