import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

test('a bill that was paid in the native app cannot be paid again', async ({ phone }) => {
  const page = await phone.open('/quorixMobile/PayCostManager/haveToken')
  await tapTwiceInPage(page.getByRole('button', { name: '子女托管' }))
  const bill = page.locator('.order-card').first()
  await bill.getByRole('button', { name: '去支付' }).click()
  await see(page, '应付金额：￥724.5')
  await tap(page, '去支付')
  await tap(page, '支付宝')
  await tapTwiceInPage(page.getByRole('button', { name: '确认支付' }))
  await tap(phone.screen, '取消支付')
  expect(await phone.sent('goToNativePage')).toHaveLength(1)

  await tap(page, '确认支付')
  await tap(phone.screen, '立即支付')
  await seeNo(page, '收银台')
  await see(page, '支付宝支付')
  await seeNo(page, '应付金额')
  await phone.pressBack()
  await seeNo(page, '账单信息')
  await bill.getByRole('button', { name: '查看详情' }).waitFor()

  await tap(page, '订单状态')
  await see(page, '已撤回')
  await phone.pressBack()
  await seeNo(page, '已撤回')
  await tap(page, '返回')
  await see(page, '生活缴费')

  const byAddress = await phone.open('/quorixMobile/payorder/pay-order-1/haveToken')
  await see(byAddress, '王子涵')
  await seeNo(byAddress, '去支付')
})
