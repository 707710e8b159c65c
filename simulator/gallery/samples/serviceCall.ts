/*
 * Defines an after-sales record in which most fields are links to records of other menus. The
 * customer is the centre: choosing one fills the address, filters the contacts and limits the
 * targets. The other links, for product, source and area, stand on their own and differ in the
 * dialog they open.
 */
import { customerAddress, customerLinkValue } from '../../data/menus/customerRecords'
import { productLinkValue } from '../../data/menus/products'
import { copy } from '../../data/menus/sampleLinks'
import { card, field, hintOptions, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * Filter condition for the contact picker. It names the customer field as both key and value, so
 * contacts are matched by the customer chosen in this form.
 */
const ofCustomer = { key: 'businessinput_customer', value: 'businessinput_customer', type: '2' }

/**
 * With changeClear, another customer empties the contact, as the hint tells the user. The address
 * is an ordinary field that copy fills. The record uses customer 11 for both link and address, so
 * the stored address is the one that choosing this customer would bring. The source link also
 * carries its menuId, since its dialog covers two menus and the id alone would not tell which one
 * is meant.
 */
export default {
  name: '售后登记',
  about:
    'Record links: one that fills the address, one that depends on it, titles only, two menus, and a tree. The desktop has the target.',
  order: 75,
  definition: {
    list: [
      card('grid_customer', '客户', [
        field('businessinput_customer', '客户', {
          required: true,
          dialogId: 'dialog-customer',
          dynamicData: [copy('input_address')],
        }),
        field('input_address', '上门地址', { placeholder: '选择客户后带出' }),
        field('businessinput_contact', '报修人', {
          dialogId: 'dialog-contact',
          filterData: { 'menu-contact': { changeClear: true, fields: [ofCustomer] } },
          ...hintOptions('更换客户后需要重新选择'),
        }),
        field('targetselect_target', '所属目标', {
          placeholder: '请选择客户的目标',
          queryBaseKeys: { parentBusinessKey: 'businessinput_customer' },
        }),
      ]),
      card('grid_case', '报修内容', [
        field('businessinput_product', '产品', {
          dialogId: 'dialog-product',
          isSelect: true,
          placeholder: '请选择产品',
        }),
        field('businessinput_source', '来源', { dialogId: 'dialog-source' }),
        field('businessinput_area', '服务区域', { dialogId: 'dialog-area' }),
      ]),
      submitButton('提交'),
    ],
    config: { labelWidth: 80, mobileLabelPosition: 'top', dataSource: [SAVE] },
  },
  values: {
    businessinput_customer: customerLinkValue(11),
    input_address: customerAddress(11),
    targetselect_target: [{ targetId: 'plan-11-2', targetName: '实施与培训' }],
    businessinput_product: productLinkValue(2),
    businessinput_source: {
      businessId: 'visit-3',
      businessName: '确认样品规格',
      menuId: 'menu-visit',
      instantRoute: 'visit',
      parentBusinessName: '拜访记录',
    },
  },
} satisfies Sample
