// The one store of pay orders.
import type { PayOrder } from '@/quorixMobile/foundation/types/pay'
import { now, timeText } from '../../world/clock'
import { knownRows, newId } from '../../world/db'
import type { Person } from '../../world/people'
import { Refused, type Db } from '../service'

export interface OrderRow extends PayOrder {
  orderId: string
  orderStatus: string
  enterpriseId: string
  /** Who raised it. */
  identityId: string
}

export const orderStatusNames: Record<string, string> = { '1': '待支付', '2': '已完成', '3': '已撤回' }

const orders: OrderRow[] = []

/** Newest first. */
export const ordersOf = (db: Db) => knownRows(db, db(orders))

export function orderOf(db: Db, orderId: string): OrderRow {
  const order = ordersOf(db).find((row) => row.orderId === orderId)
  if (!order) throw new Refused(404, '订单不存在')
  return order
}

export function addOrder(db: Db, { enterpriseId, identityId }: Person, receipt: PayOrder): OrderRow {
  const order = {
    ...receipt,
    enterpriseId,
    identityId,
    orderId: newId(db, 'pay-order'),
    orderNo: now().format('YYYYMMDDHHmm') + String(db(orders).length + 1).padStart(4, '0'),
    orderStatus: '1',
    createDate: timeText(),
  }
  db(orders).unshift(order)
  return order
}

/** The order as it travels. */
export const orderAnswer = ({ enterpriseId, ...order }: OrderRow): PayOrder => ({
  ...order,
  orderStatusName: orderStatusNames[order.orderStatus],
})
