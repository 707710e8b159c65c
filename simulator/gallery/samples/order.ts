/*
 * Defines a sales order whose fields depend on each other, with the dependencies kept in a plugin
 * list apart from the fields. A customer code brings in name and contact, a category narrows the
 * products, and a product brings in its price, which then feeds the total. Plugins, relations and
 * fields refer to each other by field name only, so a rename must be made in each of these places.
 */
import type { FormPlugin } from '@/quorixMobile/form-engine/core/types'
import { gatewayUrl } from '../../gateways/hosts'
import {
  fieldRequest,
  card,
  DAY,
  field,
  hintOptions,
  remoteChoiceOptions,
  SAVE,
  submitButton,
} from '../design'
import type { Sample } from '../samples'

/**
 * The autocomplete source customers must match the key of an entry in dataSource in the
 * configuration. The last field replaces its model, so its value is stored under remark and not
 * under textarea_remark. The class total on the sum is the one that the style sheet below
 * addresses.
 */
const list = [
  card('grid_customer', '客户', [
    field('input_code', '客户编号', {
      required: true,
      ...hintOptions('输入 C001 或 C002，自动带出客户资料'),
    }),
    field('input_customer', '客户名称', {
      required: true,
      isAutocomplete: true,
      autocompleteDataSource: 'customers',
    }),
    field('input_contact', '收货人'),
  ]),
  card('grid_goods', '商品', [
    field('select_category', '类别', { required: true, ...remoteChoiceOptions('categories') }),
    field('select_product', '商品', {
      required: true,
      ...remoteChoiceOptions('products'),
      relationFieldsCheck: true,
      relationFields: [{ model: 'input_price', fieldName: 'price' }],
    }),
    field('input_price', '单价（元）', { isShowText: true }),
    field('number_count', '数量', {
      defaultValue: 1,
      min: 1,
      unit: '件',
      quickList: [5, 10, 20].map((value) => ({ value })),
    }),
    field('money_freight', '运费', { defaultValue: '0', width: 220 }),
    field('money_total', '合计', { isShowText: true, customClass: 'total' }),
  ]),
  card('grid_delivery', '交付', [
    field('date_delivery', '交货日期', { ...DAY, selectTodayAfter: true, clearable: true }),
    { ...field('textarea_remark', '备注', { rows: 2 }), model: 'remark' },
  ]),
  submitButton('提交订单'),
]

/**
 * Each plugin belongs to the field in its key. Request parameters send the value of bindKey under
 * argName, and response parameters go the other way, from a property of the answer into a field.
 * The total is a formula in reading order: price times count plus freight. The freight defaults to
 * '0', so a new order has a value for that term.
 */
const pluginList: FormPlugin[] = [
  {
    id: 'customerByCode',
    key: 'input_code',
    pluginType: '3',
    requestParams: [{ argName: 'code', bindKey: 'input_code' }],
    responseParams: [
      { argName: 'name', bindKey: 'input_customer' },
      { argName: 'contact', bindKey: 'input_contact' },
    ],
    remoteInfo: fieldRequest('customerByCode', '3'),
  },
  {
    id: 'productsOfCategory',
    key: 'select_product',
    pluginType: '2',
    requestParams: [{ argName: 'categoryId', bindKey: 'select_category' }],
    remoteInfo: fieldRequest('productsOfCategory', '2'),
  },
  {
    id: 'total',
    key: 'money_total',
    pluginType: '4',
    expressionArray: [
      { type: 'const', key: 'input_price' },
      { type: 'symbol', key: 'multiply' },
      { type: 'const', key: 'number_count' },
      { type: 'symbol', key: 'plus' },
      { type: 'const', key: 'money_freight' },
    ],
  },
]

/**
 * The script address is built from the port of the current page when the module loads. The stored
 * total agrees with the formula: 899.5 times 12 is 10794, and a freight of 150 makes 10944. The
 * category and product are stored by their keys.
 */
export default {
  name: '销售订单',
  about:
    'A code that fills fields, suggestions (type 远), a dependent list, a calculated total, a script file.',
  order: 30,
  definition: {
    list,
    config: {
      labelWidth: 80,
      pluginList,
      dataSource: [SAVE, { key: 'customers', method: 'GET', url: '/forms/auth/customers', addToken: true }],
      jsUrl: `${gatewayUrl('business', location.port)}/forms/unauth/scripts/order.js`,
      jsFunName: 'formHooks',
      initFunName: 'start',
      styleSheets: '.total .wq-field__text { color: #e8590c; font-size: 18px; font-weight: 600 }',
    },
  },
  values: {
    input_code: 'C001',
    input_customer: '远航物流有限公司',
    input_contact: '刘洋',
    select_category: 'furniture',
    select_product: 'chair',
    input_price: 899.5,
    number_count: 12,
    money_freight: '150',
    money_total: 10944,
    date_delivery: '2027-01-08',
    remark: '送至三楼行政部，需开具专用发票。',
  },
} satisfies Sample
