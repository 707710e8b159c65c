import type { FormPlugin } from '@/quorixMobile/form-engine/core/types'
import { ask, card, choices, DAY, field, remoteChoices, SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

const BOX = { defaultValue: [], mobileMarginTop: 12, mobileMarginLeft: 12, mobileMarginRight: 12 }

const costs = field('table_costs', '费用', {
  ...BOX,
  summaryDataList: [{ tableColumnModel: 'money_amount', formColumnModel: 'money_costs' }],
  options: [
    field('date_day', '日期', { ...DAY, defaultNowFlag: true }),
    field('select_kind', '类型', choices({ travel: '交通', hotel: '住宿', meal: '餐饮' })),
    field('input_purpose', '事由', { required: true }),
    field('money_amount', '金额', { required: true }),
  ],
})

const purchases = field('innerbusiness_purchases', '代购物品', {
  ...BOX,
  showAdd: true,
  showDel: true,
  showCopy: true,
  summaryDataList: [{ tableColumnModel: 'money_subtotal', formColumnModel: 'money_purchases' }],
  options: [
    field('select_category', '类别', { required: true, ...remoteChoices('categories') }),
    field('select_product', '商品', {
      required: true,
      ...remoteChoices('products'),
      relationFieldsCheck: true,
      relationFields: [{ model: 'input_price', fieldName: 'price' }],
    }),
    field('input_price', '单价（元）', { isShowText: true }),
    field('number_count', '数量', { defaultValue: 1, min: 1 }),
    field('money_subtotal', '小计', { isShowText: true }),
  ],
})

const calculation = (key: string, left: string, symbol: string, right: string): FormPlugin => ({
  id: key,
  key,
  pluginType: '4',
  expressionArray: [
    { type: 'const', key: left },
    { type: 'symbol', key: symbol },
    { type: 'const', key: right },
  ],
})

const pluginList: FormPlugin[] = [
  {
    id: 'productsOfCategory',
    key: 'select_product',
    pluginType: '2',
    requestParams: [{ argName: 'categoryId', bindKey: 'select_category' }],
    remoteInfo: ask('productsOfCategory', '2'),
  },
  calculation('money_subtotal', 'input_price', 'multiply', 'number_count'),
  calculation('money_total', 'money_costs', 'plus', 'money_purchases'),
]

const sum = (model: string, name: string) => field(model, name, { isShowText: true, defaultValue: 0 })

const DAILY_COSTS = [
  { select_kind: 'travel', input_purpose: '酒店往返展馆', money_amount: 46 },
  { select_kind: 'meal', input_purpose: '布展人员工作餐', money_amount: 128 },
  { select_kind: 'hotel', input_purpose: '会展中心酒店', money_amount: 380 },
]

const costRows = Array.from({ length: 10 }, (_, day) => `2027-03-${10 + day}`)
  .flatMap((date_day) => DAILY_COSTS.map((cost) => ({ date_day, ...cost })))
  .map((cost, position) => ({ ...cost, showtable: position > 1 }))

export default {
  name: '差旅报销',
  about:
    'A sub-form and an inner table, with sums, and a dependent list and a calculation in each row. Empty a required cell, fold its row and submit.',
  order: 35,
  definition: {
    list: [
      card('grid_trip', '出差', [field('input_trip', '出差事项', { required: true })]),
      costs,
      purchases,
      card('grid_sums', '合计', [
        sum('money_costs', '费用合计'),
        sum('money_purchases', '代购合计'),
        sum('money_total', '报销总额'),
      ]),
      submitButton('提交报销'),
    ],
    config: { labelWidth: 80, pluginList, dataSource: [SAVE] },
  },
  values: {
    input_trip: '上海春季办公用品展',
    table_costs: costRows,
    innerbusiness_purchases: [
      {
        businessId: 'purchase-1',
        delFlag: '0',
        select_category: 'furniture',
        select_product: 'chair',
        input_price: 899.5,
        number_count: 2,
        money_subtotal: 1799,
      },
    ],
    money_costs: 5540,
    money_purchases: 1799,
    money_total: 7339,
  },
} satisfies Sample
