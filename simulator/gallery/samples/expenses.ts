/*
 * Describes an expense report in which amounts flow from table rows into totals. Each purchase row
 * calculates its subtotal, the summaries of two tables fill `money_costs` and `money_purchases`,
 * and a last calculation adds these to `money_total`. All these links are made by model name. The
 * stored totals are written out by hand and must agree with the rows.
 */
import type { FormPlugin } from '@/quorixMobile/form-engine/core/types'
import { storedPurchases } from '../../data/purchases'
import {
  fieldRequest,
  card,
  choiceOptions,
  DAY,
  field,
  remoteChoiceOptions,
  SAVE,
  submitButton,
} from '../design'
import type { Sample } from '../samples'

/**
 * The spread copies only the reference, so the three tables share one default array. Code must not
 * change it in place.
 */
const BOX = { defaultValue: [], mobileMarginTop: 12, mobileMarginLeft: 12, mobileMarginRight: 12 }

/**
 * `summaryDataList` links a column to a field outside the table: the sum of `money_amount` belongs
 * in `money_costs`, which is in the card of totals.
 */
const costs = field('table_costs', '费用', {
  ...BOX,
  showIndex: true,
  summaryDataList: [{ tableColumnModel: 'money_amount', formColumnModel: 'money_costs' }],
  options: [
    field('date_day', '日期', { ...DAY, defaultNowFlag: true }),
    field('select_kind', '类型', choiceOptions({ travel: '交通', hotel: '住宿', meal: '餐饮' })),
    field('input_purpose', '事由', { required: true, width: 220 }),
    field('money_amount', '金额', { required: true }),
  ],
})

/**
 * `relationFields` ties `input_price` to the `price` property of the chosen product. The price is
 * then one factor of `money_subtotal`, and the column of subtotals is summed in `money_purchases`.
 */
const purchases = field('innerbusiness_purchases', '代购物品', {
  ...BOX,
  showAdd: true,
  showDel: true,
  showCopy: true,
  // The next three options are for the desktop form.
  hideLabel: true,
  showImport: true,
  showExport: true,
  summaryDataList: [{ tableColumnModel: 'money_subtotal', formColumnModel: 'money_purchases' }],
  options: [
    field('select_category', '类别', { required: true, ...remoteChoiceOptions('categories') }),
    field('select_product', '商品', {
      required: true,
      ...remoteChoiceOptions('products'),
      relationFieldsCheck: true,
      relationFields: [{ model: 'input_price', fieldName: 'price' }],
    }),
    field('input_price', '单价（元）', { isShowText: true }),
    field('number_count', '数量', { defaultValue: 1, min: 1 }),
    field('money_subtotal', '小计', { isShowText: true }),
  ],
})

const companions = field('table_companions', '同行人员', {
  ...BOX,
  isExpandEdit: true,
  options: [
    field('input_name', '姓名', { required: true }),
    field('select_seat', '席别', choiceOptions({ second: '二等座', first: '一等座' })),
    field('input_train', '车次'),
    field('textarea_note', '备注', { isHide: true }),
  ],
})

/**
 * `key` is the model that receives the result. The operands are models as well, although their
 * type is "const".
 */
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

/**
 * The first plugin narrows the products to the chosen category; its "2" says that the response
 * provides the choices. The last one gives 5540 + 6098 = 11638 for the stored record.
 */
const pluginList: FormPlugin[] = [
  {
    id: 'productsOfCategory',
    key: 'select_product',
    pluginType: '2',
    requestParams: [{ argName: 'categoryId', bindKey: 'select_category' }],
    remoteInfo: fieldRequest('productsOfCategory', '2'),
  },
  calculation('money_subtotal', 'input_price', 'multiply', 'number_count'),
  calculation('money_total', 'money_costs', 'plus', 'money_purchases'),
]

const sum = (model: string, name: string) => field(model, name, { isShowText: true, defaultValue: 0 })

/**
 * One day costs 46 + 128 + 380 = 554. The ten days in `costRows` make 5540, the stored
 * `money_costs`, so a changed amount here must be carried into both `money_costs` and
 * `money_total`.
 */
const DAILY_COSTS = [
  { select_kind: 'travel', input_purpose: '酒店往返展馆', money_amount: 46 },
  { select_kind: 'meal', input_purpose: '布展人员工作餐', money_amount: 128 },
  { select_kind: 'hotel', input_purpose: '会展中心酒店', money_amount: 380 },
]

/**
 * Creates 30 rows, three for each day from the 10th to the 19th. Starting at 10 keeps the day at
 * two digits without padding. `showtable` is false for the rows at positions 0 and 1 and true for
 * the other 28.
 */
const costRows = Array.from({ length: 10 }, (_, day) => `2027-03-${10 + day}`)
  .flatMap((date_day) => DAILY_COSTS.map((cost) => ({ date_day, ...cost })))
  .map((cost, position) => ({ ...cost, showtable: position > 1 }))

export default {
  name: '差旅报销',
  about:
    'A sub-form and an inner table, with sums, and a dependent list and a calculation in each row. Empty a required cell, fold its row and submit. On the desktop: rows edited in place, in a panel and all at once, and spreadsheets. A file whose name begins with "refused" or "partly" is not taken.',
  order: 35,
  businessId: 'expenses-1',
  definition: {
    list: [
      card('grid_trip', '出差', [field('input_trip', '出差事项', { required: true })]),
      costs,
      purchases,
      companions,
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
    innerbusiness_purchases: storedPurchases,
    table_companions: [
      { input_name: '李强', select_seat: 'second', input_train: 'G104', textarea_note: '', showtable: true },
      {
        input_name: '张敏',
        select_seat: 'first',
        input_train: 'G104',
        textarea_note: '晕车，靠窗',
        showtable: true,
      },
    ],
    money_costs: 5540,
    money_purchases: 6098,
    money_total: 11638,
  },
} satisfies Sample
