// A record's receipt, and the pay order that is made of it.
import type { Bill, BillLine, PayOrder } from '@/quorixMobile/foundation/types/pay'
import { charges, yearlyService, type Charge } from '../../data/receipts'
import { findUnit } from '../../world/units'
import { addOrder, orderAnswer, orderOf } from '../records/orderStore'
import { menuOf, recordOf, titleOf } from '../records/recordStore'
import { defineService, ok, refuse } from '../service'

const lines = (values: Record<string, string | number>): BillLine[] =>
  Object.entries(values).map(([columnName, columnValue]) => ({ columnName, columnValue }))

const entryOf = ({ name, price, count }: Charge) => ({
  columnList: lines({ 项目: name, 单价: `${price}元`, 数量: count, 金额: `${price * count}元` }),
})

export default defineService('units', (app, db) => {
  app.get('/erp/:route/auth/business/getBusinessReceipt/:id', (c) => {
    const record = recordOf(db, c.req.param('id'))
    const { menuId, menuName } = menuOf(db, record.menuId).meta
    const payer = titleOf(db, record)
    const payee = findUnit(db, c.var.user.enterpriseId)?.enterpriseName
    const items = charges[record.id]
    const bill: Bill = {
      columnList: lines({
        [`${menuName}编号`]: record.values.business_serial as string,
        经办人: c.var.user.realName,
      }),
      childrenList: items ? [{ childrenName: '收费明细', entryList: items.map(entryOf) }] : [],
    }
    return ok({
      businessId: record.id,
      orderSubject: yearlyService.name,
      orderPayerName: payer,
      orderPayer: payer,
      orderPayeeName: payee,
      orderPayee: payee,
      orderAmount: (items ?? [yearlyService]).reduce((sum, { price, count }) => sum + price * count, 0),
      moduleId: menuId,
      moduleName: menuName,
      businessJson: JSON.stringify(bill),
    })
  })

  app.post('/pay/auth/order/create', async (c) => {
    const receipt = await c.req.json<PayOrder>()
    if (!receipt.orderAmount) return refuse(400, '订单金额不能为空')
    return ok({ orderId: addOrder(db, c.var.user, receipt).orderId })
  })

  app.post('/pay/auth/order/getOrderDetailsById/:id', (c) => ok(orderAnswer(orderOf(db, c.req.param('id')))))
})
