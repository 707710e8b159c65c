// The lines of an order. They are an inner table: each row links to a product, and the amounts of all rows
// add up to the order's total.
import { PRODUCT_COUNT, productLinkValue, productValues } from './products'
import { widget } from './sampleForm'
import { copy } from './sampleLinks'

const product = widget('businessinput_product', '产品', {
  required: true,
  dialogId: 'dialog-product',
  multipleSelect: true,
  dynamicData: [copy('money_price', 'number_price'), copy('input_unit')],
})
const price = widget('number_price', '单价（元）', { required: true, min: 0, precision: 2 })
const count = widget('number_count', '数量', { required: true, defaultValue: 1, min: 1, step: 1 })
const amount = widget('input_amount', '金额（元）', { isShowText: true })

export const total = widget('money_total', '订单总额', { isShowText: true, defaultValue: 0 })

export const lines = widget('innerbusiness_lines', '明细', {
  hideLabel: true,
  showAdd: true,
  showDel: true,
  showCopy: true,
  summaryDataList: [{ tableColumnModel: amount.model, formColumnModel: total.model }],
  options: [
    product,
    price,
    count,
    widget('input_unit', '单位', { isShowText: true }),
    amount,
    { ...widget('input_creator', '录入人'), model: 'identity_id' },
  ],
})

export const amountPlugin = {
  id: 'lineAmount',
  key: amount.key,
  pluginType: '4',
  expressionArray: [
    { type: 'const', key: price.key },
    { type: 'symbol', key: 'multiply' },
    { type: 'const', key: count.key },
  ],
}

function storedLine(orderNumber: number, index: number) {
  const number = ((orderNumber + index) % PRODUCT_COUNT) + 1
  const { money_price, input_unit } = productValues(number)
  // The agreed price is lower than the list price. So tests can see whether a page wrongly replaces the
  // agreed price by the list price when it opens the order.
  const agreed = Math.floor(money_price * 0.9)
  const pieces = 2 + (index % 5)
  return {
    businessId: `line-${orderNumber}-${index + 1}`,
    delFlag: '0',
    index,
    identity_id: '王芳',
    businessinput_product: productLinkValue(number),
    number_price: agreed,
    number_count: pieces,
    input_unit,
    input_amount: agreed * pieces,
  }
}

/** Returns the values of a stored order with `length` lines: the lines and their total. */
export function orderLinesAndTotal(orderNumber: number, length: number) {
  const rows = Array.from({ length }, (_, index) => storedLine(orderNumber, index))
  return { [lines.model]: rows, [total.model]: rows.reduce((sum, row) => sum + row.input_amount, 0) }
}
