// Stores all payment orders.
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { orderStatusNames, paymentNames, sampleOrders, type OrderRow } from '../../data/payOrders'
import { now, timeText } from '../../world/clock'
import { readableRows, newId } from '../../world/db'
import type { Person } from '../../world/people'
import { Refused, type Db } from '../service'

const serial = { last: 0 }

/** Returns the payment orders of the unit, newest first. */
export const ordersOf = (db: Db): OrderRow[] => readableRows(db, db(sampleOrders))

export function orderOf(db: Db, orderId: string): OrderRow {
  const order = ordersOf(db).find((row) => row.orderId === orderId)
  if (!order) throw new Refused(404, '订单不存在')
  return order
}

export function addOrder(db: Db, { enterpriseId, identityId }: Person, receipt: PayOrder): OrderRow {
  const order = {
    ...receipt,
    enterpriseId,
    // In the simulator, customers have no accounts. So if a user sends a bill to a customer, the user is
    // stored as the payer, and finds the bill in their own list.
    payerId: receipt.sendMessageFlag ? identityId : undefined,
    orderId: newId(db, 'pay-order'),
    orderNo: now().format('YYYYMMDDHHmm') + String(++db(serial).last).padStart(4, '0'),
    orderStatus: '1',
    createDate: timeText(),
  }
  db(sampleOrders).unshift(order)
  return order
}

export function payOrder(order: OrderRow, payer: Person, paymentType: string): void {
  if (order.orderStatus !== '1')
    throw new Refused(400, `订单${orderStatusNames[order.orderStatus]}，不能支付`)
  order.orderStatus = '2'
  order.trade = { orderPayer: payer.realName, createDate: timeText(), orderDesc: paymentNames[paymentType] }
}

/** Returns a payment order in the format of the responses. */
export const orderResponse = ({ enterpriseId, payerId, trade, ...order }: OrderRow): PayOrder => ({
  ...order,
  orderStatusName: orderStatusNames[order.orderStatus],
})
