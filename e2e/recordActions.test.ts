import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const FIRST = '杭州云栖智能科技有限公司'

async function pressInSheet(page: Frame, button: string) {
  await tap(page, '更多')
  await tap(page, button)
}

test('from a detail, a user changes the status, starts and withdraws the flow, and shares the record', async ({
  phone,
  backend,
}) => {
  const page = await phone.launch('客户')
  await tap(page, FIRST)
  await tap(page, '60%')
  await page.getByRole('radio', { name: '已成交' }).click()
  await tap(page, '保存')
  await page.getByRole('button', { name: '已成交' }).waitFor()

  backend.failNext('startFlow', 'late', { delay: 1500 })
  await tap(page, '发起流程')
  await tap(page, '确认')
  await see(page, '处理中...')
  await tap(page, '撤销流程')
  await tap(page, '确认')
  await see(page, '发起流程')

  await tap(page, '分享')
  await tap(phone.screen, '打开链接')
  await see(await phone.top('/erpformdetailsingle/'), FIRST)
})

test('the back button leaves what a button has opened, one layer at a time', async ({ phone }) => {
  const page = await phone.open('/quorixMobile/nativeload/businessdetails/customer/customer-1')
  await pressInSheet(page, '流程图')
  const picture = page.locator('.van-image-preview img')
  await picture.waitFor()
  await phone.pressBack()
  await picture.waitFor({ state: 'hidden' })

  await pressInSheet(page, '更多关联')
  await tap(page, '拜访记录')
  await tap(page, '初次电话沟通')
  await see(page, '了解了现有系统的使用情况。')
  await phone.pressBack()
  await seeNo(page, '了解了现有系统的使用情况。')
  await phone.pressBack()
  await seeNo(page, '演示年度服务方案')
  expect(await phone.depth()).toBe(1)

  await phone.pressBack()
  await expect.poll(phone.depth).toBe(0)
})

test("a designer's form keeps its input through a failure and changes the record; an export is saved", async ({
  phone,
  backend,
}) => {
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
