import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

test('a work report cannot run scripts or send requests', async ({ phone, backend }) => {
  const page = await phone.launch('工作日志')
  for (const text of ['客户与合同已全部导入。', '试运行', '整理季度报价单。']) await see(page, text)
  expect(await page.evaluate(() => 'plantedScriptRan' in window)).toBe(false)
  expect(backend.requestsTo('/planted/')).toEqual([])
})

test("a new milestone appears in the full list of a project's milestones", async ({ phone }) => {
  const home = await phone.launch('应用首页')
  await tap(home, '功能列表')
  await tap(home, '交付项目')
  const page = await phone.top('applicationitem')
  await tap(page, '云栖智能一期交付')
  await tap(page, '更多>>')
  const list = page.locator('.popup-fullscreen .record-list')
  await list.getByRole('button', { name: '新增里程碑' }).click()
  await page.getByRole('textbox', { name: '名称' }).last().fill('正式上线')
  await tap(page, '保存')
  await list.getByText('正式上线').waitFor()

  await phone.pressBack()
  await list.waitFor({ state: 'detached' })
  await page.getByRole('region', { name: '里程碑' }).getByText('(4)').waitFor()
})
