/*
 * Reuses the form of the order menu as a gallery sample, adding a submit button and the save
 * request. The record is computed from the shared customer and product data, so links, phone,
 * address and prices agree with the records they point to.
 */
import type { FormWidget } from '@/quorixMobile/form-engine/core/types'
import { customerAddress, customerLinkValue, customerPhone } from '../../data/menus/customerRecords'
import { orderMenu } from '../../data/menus/orders'
import { productLinkValue, productValues } from '../../data/menus/products'
import { SAVE, submitButton } from '../design'
import type { Sample } from '../samples'

/**
 * Shared with the menu itself, so the definition below spreads it into new objects instead of
 * changing it.
 */
const { form } = orderMenu

/**
 * Builds one row of the order. The amount is price times count, so at a price of 10 a count of 20
 * gives 200.
 */
function line(product: number, number_count: number) {
  const { money_price, input_unit } = productValues(product)
  const values = { number_price: money_price, number_count, input_unit }
  return {
    businessinput_product: productLinkValue(product),
    ...values,
    input_amount: money_price * number_count,
  }
}
/**
 * Kept in a constant because both the rows and the total of the record are taken from it.
 */
const lines = [line(3, 20), line(4, 6)]

/**
 * The total is the sum of the row amounts and starts from 0, so it follows when a line above
 * changes.
 */
export default {
  name: '采购订单',
  about:
    'Links to records: a customer fills the order, a tree of areas, one picker over two menus. The lines are picked in a batch.',
  order: 35,
  definition: {
    ...form,
    list: [...(form.list as FormWidget[]), submitButton('提交订单')],
    config: { ...form.config, dataSource: [SAVE] },
  },
  values: {
    input_name: '中秋客户礼品',
    businessinput_customer: customerLinkValue(4),
    input_phone: customerPhone(4),
    input_address: customerAddress(4),
    innerbusiness_lines: lines,
    money_total: lines.reduce((sum, { input_amount }) => sum + input_amount, 0),
  },
} satisfies Sample
