// The receipt for a record, and the payment order that is created from the receipt.
import type { Bill, PayOrder } from '@/quorixMobile/foundation/types/pay'
import { billEntry, billLines, totalOf } from '../../data/payOrders'
import { charges, yearlyService } from '../../data/receipts'
import { findUnit } from '../../world/units'
import { addOrder, orderResponse, orderOf } from '../records/orderStore'
import { menuOf, recordOf, titleOf } from '../records/recordStore'
import { defineService, ok, errorResponse } from '../service'

export default defineService('units', (app, db) => {
  app.get('/erp/:route/auth/business/getBusinessReceipt/:id', (c) => {
    const record = recordOf(db, c.req.param('id'))
    const { menuId, menuName } = menuOf(db, record.menuId).meta
    const payer = titleOf(db, record)
    const payee = findUnit(db, c.var.user.enterpriseId)?.enterpriseName
    const items = charges[record.id]
    const bill: Bill = {
      columnList: billLines({
        [`${menuName}编号`]: record.values.business_serial as string,
        经办人: c.var.user.realName,
      }),
      childrenList: items ? [{ childrenName: '收费明细', entryList: items.map(billEntry) }] : [],
    }
    return ok({
      businessId: record.id,
      orderSubject: yearlyService.name,
      orderPayerName: payer,
      orderPayer: payer,
      orderPayeeName: payee,
      orderPayee: payee,
      orderAmount: totalOf(items ?? [yearlyService]),
      moduleId: menuId,
      moduleName: menuName,
      businessJson: JSON.stringify(bill),
    })
  })

  app.post('/pay/auth/order/create', async (c) => {
    const receipt = await c.req.json<PayOrder>()
    if (!receipt.orderAmount) return errorResponse(400, '订单金额不能为空')
    return ok({ orderId: addOrder(db, c.var.user, receipt).orderId })
  })

  app.post('/pay/auth/order/getOrderDetailsById/:id', (c) =>
    ok(orderResponse(orderOf(db, c.req.param('id')))),
  )
})
