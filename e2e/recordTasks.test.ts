import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const DETAIL = '/quorixMobile/nativeload/businessdetails/customer/customer-1'

const panelOf = (page: Frame, name: string) => page.getByRole('region', { name, exact: true })

async function chooseInMenu(page: Frame, panel: string, entry: string) {
  const more = panelOf(page, panel).getByRole('button', { name: '更多', exact: true })
  // Moves the button to the bottom of the screen, where its menu only fits above it.
  await more.evaluate((button) => button.scrollIntoView({ block: 'end' }))
  await more.click()
  await tap(page, entry)
}

test('creating a task does not reset the filter of the task list', async ({ phone }) => {
  const page = await phone.open(DETAIL)
  const tasks = panelOf(page, '任务')
  await tasks.getByText('加载更多').click()
  await tasks.getByText('制定售后响应方案').waitFor()

  await chooseInMenu(page, '任务', '筛选')
  await tap(page, '待处理')
  await tap(page, '+添加成员')
  await page.getByRole('checkbox', { name: '李强' }).first().click()
  await tap(page, '确定')
  await seeNo(page, '已选择')
  await tap(page, '确定')
  await tasks.getByText('(1)').waitFor()

  await chooseInMenu(page, '任务', '新建任务')
  const creation = await phone.top('/task/taskCreate')
  await creation.getByLabel('任务标题').fill('寄送合同原件')
  await tap(creation, '成员')
  await creation.getByRole('checkbox', { name: '陈杰' }).first().click()
  await tap(creation, '确定')
  await tap(creation, '提交')
  await expect.poll(phone.depth).toBe(1)
  await chooseInMenu(page, '任务', '筛选')
  await page.getByLabel('移除李强').waitFor()
  await tap(page, '清除筛选')
  await tasks.getByText('寄送合同原件').waitFor()
  await tasks.getByText('(13)').waitFor()
})

test('a record of another unit opens its further pages in that unit', async ({ phone }) => {
  await phone.signInAs('identity-wangfang-trade')
  const page = await phone.open(DETAIL, { enterpriseId: 'unit-1' })
  await page.getByRole('button', { name: '其他视图' }).click()
  await tap(page, '数据视图')
  await see(await phone.top('/businesssViewData'), '拜访记录')
  await phone.pressBack()

  await chooseInMenu(page, '任务', '新建任务')
  const creation = await phone.top('/task/taskCreate')
  await creation.getByLabel('任务标题').fill('寄送合同原件')
  await tap(creation, '成员')
  await creation.getByRole('checkbox', { name: '陈杰' }).first().click()
  await tap(creation, '确定')
  await tap(creation, '提交')
  await panelOf(page, '任务').getByRole('button', { name: '寄送合同原件' }).click()

  const task = await phone.top('/task/taskDetail')
  await tap(task, '更多')
  await tap(task, '评价')
  const comment = await phone.top('/taskevaluate')
  await comment.locator('textarea').first().fill('快递已签收')
  await tap(comment, '保存报告')
  await see(task, '快递已签收')
})

test('scripts in the reports about a record do not run', async ({ phone }) => {
  const page = await phone.open(DETAIL)
  const reports = panelOf(page, '报告')
  await reports.locator('b', { hasText: '月底前' }).waitFor()
  expect(await reports.locator('[onerror]').count()).toBe(0)

  await panelOf(page, '流程').getByRole('button', { name: '流程图' }).click()
  const picture = page.locator('.van-image-preview img')
  await expect.poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(360)
  await phone.pressBack()
  await picture.waitFor({ state: 'hidden' })
  await see(page, '主管审批')
  expect(await page.evaluate(() => 'reportScriptRan' in window)).toBe(false)
})
