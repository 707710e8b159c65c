import { changeRecord, recordOf } from '@simulator/gateways/records/recordStore'
import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

const FIRST = '杭州云栖智能科技有限公司'
const RENAMED = '杭州云栖数据有限公司'

test('a style page shows the new values after a record was edited', async ({ phone, backend }) => {
  const list = await phone.launch('客户中心')
  await tap(list, FIRST)
  const detail = await phone.top('/nativeload/businessdetails/customer/customer-1')
  await tap(detail, '编辑')
  await detail.getByPlaceholder('请输入客户名称').fill(RENAMED)
  await tap(detail, '保存')
  await see(detail, '编辑')
  await tap(detail, '返回')

  await see(list, RENAMED)
  // The three lists need the same records, so they share one request when the page opens, and one after the
  // user's return.
  await expect.poll(() => backend.requestsTo('/es/query').length).toBe(2)
  expect(await phone.depth()).toBe(1)
})

test('a style page keeps its tab, filter and scroll position while a record is open', async ({
  phone,
  backend,
}) => {
  const customers = await phone.launch('客户中心')
  await tap(customers, '客户名片')
  const rows = customers.locator('[data-id=cards]')
  await rows.getByText(FIRST).click()
  await see(await phone.top('/style/businessdetails/'), '拜访记录')
  const renamed = { input_name: RENAMED }
  changeRecord(recordOf(backend.db, 'customer-1'), { businessData: renamed, showData: renamed })
  await phone.pressBack()
  await rows.getByText(RENAMED).waitFor()
  await phone.pressBack()

  const machines = await phone.launch('设备台账')
  await see(machines, '共找到46条记录')
  await machines.locator('[data-id=workshop]').getByRole('button').click()
  await machines.getByRole('menuitem', { name: '装配车间' }).click()
  await see(machines, '共找到13条记录')
  const list = machines.locator('[data-id=machines] .wq-list-frame')
  const scrollTop = () => list.evaluate((frame) => frame.scrollTop)
  await list.locator('.wq-list-view').last().click()
  await expect.poll(phone.depth).toBe(2)
  const before = await scrollTop()
  expect(before).toBeGreaterThan(0)
  const answer = phone.screen.waitForResponse((response) => response.url().includes('/ledger/machines'))
  await phone.pressBack()
  await answer
  await see(machines, '共找到13条记录')
  expect(await scrollTop()).toBe(before)
})
