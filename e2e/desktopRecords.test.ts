// Tests the desktop's record picker in a real browser, with real radio buttons, checkboxes and double-clicks.
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('selecting a customer fills in other fields of the order', async ({ tab, site }) => {
  await tab.setViewportSize({ width: 900, height: 620 })
  await tab.goto(`${site.url}/gallery/`)
  await tab.locator('#gallery-platform').selectOption('desktop')
  await tap(tab, '采购订单')
  await tab.getByLabel('客户', { exact: true }).click()

  const label = tab.getByRole('tab', { name: '重点客户' })
  await label.dblclick()
  await tab.getByLabel('标签名称').fill('大客户')
  await tap(tab, '保存')
  await see(tab, '大客户')
  await seeNo(tab, '编辑标签')
  const rows = tab.locator('.record-table .el-table__row')
  await expect.poll(() => rows.count()).toBe(6)
  await tab.locator('.record-radio').nth(1).click()
  await see(tab, '当前选中1条')
  await tap(tab, '确定')
  await expect.poll(() => tab.getByLabel('客户电话').inputValue()).toBe('13957108274')

  await tap(tab, '批量选择产品')
  await expect.poll(() => rows.count()).toBe(10)
  // Waits until the window has stopped moving. Otherwise, the first click would have to wait and would scroll
  // the table, and the next click would count as a double tap.
  await rows.first().click({ trial: true })
  for (const index of [2, 0]) await rows.nth(index).locator('.el-checkbox').click()
  await rows.nth(1).click()
  await see(tab, '已选择：3条')
  await tap(tab, '确定')
  // These are three products, and two receivers that were added with the customer.
  await expect.poll(() => tab.locator('.fm-rows__row').count()).toBe(5)
})
