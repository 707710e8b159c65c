import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

test('scripts in a task report do not run', async ({ phone, backend }) => {
  const page = await phone.launch('任务的报告')
  await see(page, '演示设备到货六台')
  await see(page, '准备中')
  expect(await page.evaluate(() => 'plantedScriptRan' in window)).toBe(false)
  expect(backend.requestsTo('/planted/')).toEqual([])
  // The report also contains a style sheet, which would hide all fields.
  await see(page, '完成情况')
})

test('a row can be selected in a table that is wider than the phone', async ({ phone }) => {
  const page = await phone.launch('选择工作来源')
  await tap(page, '客户经营')
  await page.getByRole('radio', { name: '客户', exact: true }).click()
  await tap(page, '确定')
  await see(page, '云栖智能年度合作')
  const box = page.locator('.work-items')
  await box.evaluate((area) => area.scrollTo(0, 1e6))
  await see(page, '贵阳黔岭茶业会员商城')
  await box.evaluate((area) => area.scrollTo(200, 1e6))
  await page.getByRole('radio', { name: /贵阳黔岭茶业会员商城/ }).click()
  await tap(page, '保存')
  await expect.poll(phone.depth).toBe(0)
})
