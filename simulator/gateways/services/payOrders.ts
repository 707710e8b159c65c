// Lists the payment orders that the user has to pay or has paid, and pays an order. The services in
// receipts.ts create orders and load a single order.
import type { OrderQuery } from '@/quorixMobile/foundation/types/pay'
import { paymentItems } from '../../data/payOrders'
import { COMPANY } from '../../world/seeds/units'
import { orderResponse, orderOf, ordersOf, payOrder } from '../records/orderStore'
import { defineService, ok, pageOf } from '../service'

export default defineService('units', (app, db) => {
  app.get('/erp/management/auth/menu/getMenuListByType/:type', (c) =>
    ok(c.req.param('type') === '6' && db.enterpriseId === COMPANY ? paymentItems : []),
  )

  app.post('/pay/auth/order/queryForUser', async (c) => {
    const { moduleId, orderStatus, orderSubject = '' } = await c.req.json<OrderQuery>()
    const found = ordersOf(db)
      .filter((order) => order.payerId === c.var.user.identityId)
      .filter((order) => !moduleId || order.moduleId === moduleId)
      .filter((order) => !orderStatus || order.orderStatus === orderStatus)
      .filter((order) => (order.orderSubject ?? '').includes(orderSubject.trim()))
    return ok(pageOf(c, found.map(orderResponse)))
  })

  app.post('/pay/auth/paytrade/queryTradeForBusiness', async (c) => {
    const { orderNo } = await c.req.json<{ orderNo: string }>()
    const trade = ordersOf(db).find((order) => order.orderNo === orderNo)?.trade
    return ok(trade ? [{ ...trade, orderNo, orderStatusName: '支付成功' }] : [])
  })

  // Only the simulated native app sends this request. In the real app, a payment provider handles the payment
  // instead.
  app.post('/pay/auth/paytrade/pay', async (c) => {
    const { orderId, paymentType } = await c.req.json<{ orderId: string; paymentType: string }>()
    payOrder(orderOf(db, orderId), c.var.user, paymentType)
    return ok()
  })
})
