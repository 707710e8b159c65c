import { sampleDay, sampleTime } from '../../world/clock'
import { contactsOf, customerAddress, customerLinkValue, customerPhone } from './customerRecords'
import { amountPlugin, lines, total, orderLinesAndTotal } from './orderLines'
import { button, FLOW, plainButtons, REPORT } from './sampleButtons'
import { form, formTitle, widget } from './sampleForm'
import { copy } from './sampleLinks'
import { column, systemColumn, type MenuSeed, type SampleMenu, type SampleRecord } from './sampleMenu'

const customer = widget('businessinput_customer', '客户', {
  required: true,
  dialogId: 'dialog-customer',
  dynamicData: [
    copy('input_phone'),
    copy('input_address'),
    copy('identity_id', 'input_seller'),
    copy('innerbusiness_contacts', 'innerbusiness_receivers', { addNew: true }),
  ],
})

const contact = widget('businessinput_contact', '对接人', {
  dialogId: 'dialog-contact',
  filterData: {
    'menu-contact': {
      changeClear: true,
      fields: [{ key: 'businessinput_customer', value: customer.model, type: '2' }],
    },
  },
  dynamicData: [copy('input_phone', 'input_mobile')],
})

const source = widget('businessinput_source', '订单来源', {
  dialogId: 'dialog-source',
  dynamicData: {
    'menu-visit': [copy('textarea_result', 'textarea_note'), copy('defaultBusniessNo', 'input_reference')],
    'menu-customer': [copy('input_phone', 'input_reference')],
  },
})

const receivers = widget('innerbusiness_receivers', '收货人', {
  hideLabel: true,
  showAdd: true,
  showDel: true,
  options: [widget('input_name', '姓名', { required: true }), widget('input_phone', '手机')],
})

export const orderMenu: SampleMenu = {
  meta: { menuId: 'menu-order', menuName: '订单', instantRoute: 'order' },
  titleKey: 'input_name',
  form: form(
    [
      formTitle('订单'),
      widget('input_name', '订单名称', { required: true, placeholder: '请输入订单名称' }),
      customer,
      widget('input_phone', '客户电话', { placeholder: '选择客户后带出' }),
      widget('input_address', '收货地址', { placeholder: '选择客户后带出' }),
      widget('input_seller', '客户经理', { placeholder: '选择客户后带出' }),
      contact,
      widget('input_mobile', '对接人手机', { placeholder: '选择对接人后带出' }),
      widget('businessinput_area', '销售区域', { dialogId: 'dialog-area' }),
      source,
      widget('input_reference', '来源凭据', { placeholder: '拜访编号或介绍人电话' }),
      widget('date_delivery', '交货日期', {
        type: 'date',
        format: 'yyyy-MM-dd',
        valueFormat: 'yyyy-MM-dd',
        placeholder: '请选择日期',
      }),
      receivers,
      lines,
      total,
      widget('imageupload_photos', '照片'),
      widget('textarea_note', '备注', { placeholder: '请输入备注' }),
    ],
    { pluginList: [amountPlugin] },
  ),
  columns: [
    column('businessinput_customer', '客户'),
    column('money_total', '订单总额'),
    column('date_delivery', '交货日期'),
    systemColumn('create_date', '下单时间'),
  ],
  searchForm: form([
    widget('businessinput_customer', '客户', { dialogId: 'dialog-customer', isSelect: true }),
  ]),
  buttons: {
    ...plainButtons,
    detail: [...plainButtons.detail, button('1009', '任务', FLOW), button('30204', '报告', REPORT)],
  },
  feedback: { '1': ['menu-comment'], '4': ['menu-daily', 'menu-weekly'] },
}

/** Creates the nth order. `customerNumber` says which customer has placed it. */
export function order(number: number, name: string, customerNumber: number, values = {}): SampleRecord {
  const [person] = contactsOf(customerNumber)
  return {
    id: `order-${number}`,
    createDate: sampleTime(-number, '14:20'),
    values: {
      // The form values of an order do not contain the id of its record. So the form cannot see from them
      // that the order is already saved. The page that embeds the form must pass this information.
      businessId: undefined,
      input_name: name,
      businessinput_customer: customerLinkValue(customerNumber),
      input_phone: customerPhone(customerNumber),
      input_address: customerAddress(customerNumber),
      input_seller: '王芳',
      businessinput_contact: {
        businessId: person?.businessId,
        businessName: person?.input_name,
        menuId: 'menu-contact',
        instantRoute: 'contact',
      },
      input_mobile: person?.input_phone,
      input_reference: '',
      date_delivery: sampleDay(7 + number),
      ...orderLinesAndTotal(number, 3),
      ...values,
    },
  }
}

const removedCustomer = {
  ...customerLinkValue(1),
  businessId: 'customer-removed',
  businessName: '绍兴兰亭纺织有限公司',
}

const orderRecords = () => [
  order(1, '新办公区首批采购', 1, { input_address: '杭州市余杭区未来科技城5号楼（临时仓库）' }),
  order(2, '中秋客户礼品', 4),
  order(3, '织机配件补货', 1, {
    businessinput_customer: removedCustomer,
    input_phone: '13957588026',
    input_address: '绍兴市柯桥区轻纺城大道66号',
    businessinput_contact: '',
    input_mobile: '',
  }),
  order(4, '年度框架采购', 2, orderLinesAndTotal(4, 200)),
]

export default [{ menu: orderMenu, records: orderRecords }] satisfies MenuSeed[]
