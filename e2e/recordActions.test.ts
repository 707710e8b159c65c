import { button } from '@simulator/data/menus/sampleButtons'
import { menuOf } from '@simulator/gateways/records/recordStore'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'

const FIRST = '杭州云栖智能科技有限公司'

async function pressInSheet(page: Frame, button: string) {
  await tap(page, '更多')
  await tap(page, button)
}

test('a user can change the status of a record and start its approval', async ({ phone, backend }) => {
  const page = await phone.launch('客户')
  await tap(page, FIRST)
  await tap(page, '60%')
  await page.getByRole('radio', { name: '已成交' }).click()
  await tap(page, '保存')
  await page.getByRole('button', { name: '已成交' }).waitFor()

  const release = backend.holdNext('startFlow')
  await tap(page, '发起流程')
  await tap(page, '确认')
  await see(page, '处理中...')
  release()
  await tap(page, '撤销流程')
  await tap(page, '确认')
  await see(page, '发起流程')

  await tap(page, '分享')
  await tap(phone.screen, '打开链接')
  await see(await phone.top('/erpformdetailsingle/'), FIRST)
})

test('the back button closes only the popup that was opened last', async ({ phone }) => {
  const page = await phone.open('/quorixMobile/nativeload/businessdetails/customer/customer-1')
  await pressInSheet(page, '流程图')
  const picture = page.locator('.van-image-preview img')
  await picture.waitFor()
  await phone.pressBack()
  await picture.waitFor({ state: 'hidden' })

  await pressInSheet(page, '更多关联')
  // The detail view behind the dialog shows the same menu and its first records, so the test only looks inside
  // the dialog.
  await page.getByRole('dialog', { name: '关联业务' }).getByText('拜访记录').click()
  const list = page.locator('.record-list')
  await list.getByText('初次电话沟通').click()
  await see(page, '了解了现有系统的使用情况。')
  await phone.pressBack()
  await seeNo(page, '了解了现有系统的使用情况。')
  await phone.pressBack()
  await list.getByText('演示年度服务方案').waitFor({ state: 'hidden' })
  expect(await phone.depth()).toBe(1)

  await phone.pressBack()
  await expect.poll(phone.depth).toBe(0)
})

test('a form keeps its input if the server rejects it', async ({ phone, backend }) => {
  const page = await phone.open('/quorixMobile/nativeload/businessdetails/customer/customer-1')
  await pressInSheet(page, '改约时间')
  await page.getByRole('dialog').getByRole('textbox').fill('改到周五上午')
  backend.failNext('modifyDynamicForm', 403)
  await tap(page, '提交')
  await see(page, '没有访问权限')
  await tap(page, '提交')
  await seeNo(page, '提交')
  await see(page, '改到周五上午')

  await pressInSheet(page, '导出')
  await Promise.all([phone.screen.waitForEvent('download'), tap(page, '确认')])
})

test('the user is asked before a half-written report is discarded', async ({ phone }) => {
  const question = '确认放弃当前编辑内容么'
  const page = await phone.open('/quorixMobile/nativeload/businessdetails/customer/customer-1')
  await pressInSheet(page, '报告')
  await tap(page, '销售周报')
  const content = page.getByRole('textbox', { name: '内容' })
  await content.fill('本周拜访了三家客户')

  async function changeType() {
    await tap(page, '销售周报')
    await tap(page, '拜访日报')
  }
  for (const goAway of [() => tap(page, '返回'), () => phone.pressBack(), changeType]) {
    await goAway()
    await see(page, question)
    await tap(page, '取消')
    await seeNo(page, question)
    expect(await content.inputValue()).toBe('本周拜访了三家客户')
  }

  await changeType()
  await tap(page, '确认')
  await expect.poll(() => content.inputValue()).not.toContain('本周')
  await phone.pressBack()
  await seeNo(page, '添加报告')
  expect(await phone.depth()).toBe(1)
})

test('a double tap on a button opens only one screen of the native app', async ({ phone, backend }) => {
  const buttons = [button('205', '邀请'), button('206', '问卷'), button('1009', '派任务')]
  menuOf(backend.db, 'menu-customer').buttons.detail = buttons
  const page = await phone.open('/quorixMobile/nativeload/businessdetails/customer/customer-1')
  for (const { buttonName = '' } of buttons) {
    await tapTwiceInPage(page.getByText(buttonName, { exact: true }))
    await expect.poll(phone.depth).toBe(2)
    await phone.pressBack()
    await expect.poll(phone.depth).toBe(1)
  }
  expect(await phone.sent('goToNativePage')).toHaveLength(2)
  expect(await phone.sent('createBusinessTaskWithNativeKey')).toHaveLength(1)
})
