import { publicationStore, reminderStore } from '@simulator/gateways/records/logStore'
import { ordersOf } from '@simulator/gateways/records/orderStore'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'
import type { Phone } from './driver/phone'

const CUSTOMER = '/quorixMobile/nativeload/businessdetails/customer/customer-'

const footerButton = (page: Frame, name: string) =>
  page.locator('.sending-page footer').getByRole('button', { name })

async function pickSales(phone: Phone, page: Frame) {
  await tap(page, '请选择组织')
  await phone.screen.getByRole('checkbox', { name: '销售部' }).click()
  await tap(phone.screen, '确定')
}

async function pressInSheet(page: Frame, button: string) {
  await page.getByRole('button', { name: '更多', exact: true }).last().click()
  await tap(page, button)
}

test('a double tap shares a record only once', async ({ phone, backend }) => {
  const page = await phone.launch('分享列表')
  await tap(page, '添加分享')
  await page.getByPlaceholder('请输入分享说明').fill('周五前请确认报价')
  await pickSales(phone, page)
  await tap(page, '请选择群')
  await page.getByRole('checkbox', { name: '销售部工作群' }).click()
  await tap(page, '保存')
  await seeNo(page, '选择群聊')
  await tapTwiceInPage(footerButton(page, '分享'))
  await see(page, '分享列表')
  await see(page, '周五前请确认报价')
  expect(backend.requestsTo('share/log/create')).toHaveLength(1)

  const detail = await phone.open(`${CUSTOMER}1`)
  await detail.getByRole('button', { name: '查看分享' }).first().click()
  await see(detail, '已分享')
  await tap(detail, '撤回')
  await tap(detail, '确认')
  await seeNo(detail, '分享详情')
  await detail.getByRole('button', { name: '查看分享' }).first().click()
  await see(detail, '未分享')
})

test('a user can publish a record and add a reminder to it', async ({ phone, backend }) => {
  const page = await phone.open(`${CUSTOMER}3`)
  await pressInSheet(page, '发布')
  await page.getByPlaceholder('请输入标题').fill('合同已经签订')
  await pickSales(phone, page)
  await footerButton(page, '发布').click()
  await seeNo(page, '是否发送消息')
  expect(publicationStore.all(backend.db)[0]).toMatchObject({
    businessId: 'customer-3',
    publishDesc: '合同已经签订',
  })

  await pressInSheet(page, '提醒')
  await tap(page, '提醒时间')
  await tap(page, '确认')
  await tap(page, '提醒人员机构')
  await page.getByRole('checkbox', { name: '销售部' }).click()
  await tap(page, '确定')
  await seeNo(page, '选择人员')
  await footerButton(page, '保存').click()
  await seeNo(page, '添加提醒')
  expect(reminderStore.all(backend.db)[0]?.remindingTarget).toContain('organ-sales')

  await pressInSheet(page, '收款')
  await tapTwiceInPage(footerButton(page, '柜台收款'))
  await tap(page, '确认收款')
  await seeNo(page, '收款单')
  const raised = ordersOf(backend.db).filter(({ moduleId }) => moduleId === 'menu-customer')
  expect(raised).toMatchObject([{ orderAmount: 15_800, sendMessageFlag: 0 }])
})

test('the back button asks the user before it discards a changed reminder', async ({ phone, backend }) => {
  const page = await phone.open(`${CUSTOMER}1`)
  const openMonthly = () => page.getByRole('button', { name: '查看提醒' }).nth(3).click()
  await openMonthly()
  await tap(page, '8日')
  await phone.pressBack()
  await see(page, '确认放弃当前编辑内容么？')
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).last().click()
  await tapTwiceInPage(footerButton(page, '保存'))
  await seeNo(page, '修改提醒')
  expect(backend.requestsTo('reminding/modify')).toHaveLength(1)

  await openMonthly()
  await see(page, '每月1日、15日、8日重复')
})

test('the buttons of a style page open the forms for sharing, publishing and reminders', async ({
  phone,
}) => {
  const page = await phone.open('/quorixMobile/style/businessdetails/style-customer/customer/customer-1')
  const forms = { 转给同事: '功能分享', 发布动态: '是否发送消息', 设置提醒: '提醒人员机构' }
  for (const [button, text] of Object.entries(forms)) {
    await tap(page, button)
    await see(page, text)
    await tap(page, '取消')
    await seeNo(page, text)
  }
})
