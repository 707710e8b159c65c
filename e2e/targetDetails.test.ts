import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('new comments and chats appear on the details page of a work target', async ({ phone }) => {
  const page = await phone.launch('目标详情')
  await tap(page, '详细模式')
  const comments = page.getByRole('region', { name: '评论' })
  await comments.getByRole('button', { name: '新建' }).click()
  await page.getByPlaceholder('请输入评论内容').fill('下周同步一次华东的名单')
  await tap(page, '保存')
  await comments.getByText('下周同步一次华东的名单').waitFor()

  const chats = page.getByRole('region', { name: '沟通' })
  await chats.getByRole('button', { name: '更多' }).click()
  await tap(page, '新建沟通')
  await phone.screen.getByPlaceholder('输入消息').fill('请更新预测金额')
  await tap(phone.screen, '发送')
  await phone.pressBack()
  await chats.getByText('请更新预测金额').waitFor()

  await phone.pressBack()
  await expect.poll(phone.depth).toBe(0)
})

test('scrolling to a section selects the tab of this section', async ({ phone }) => {
  const page = await phone.launch('节点详情')
  await tap(page, '详细模式')
  const tab = (name: string) => page.getByRole('tab', { name, selected: true })
  await page.getByRole('region', { name: '日志' }).getByRole('listitem').first().waitFor()
  await page.getByRole('tab', { name: '流转' }).click()
  await tab('流转').waitFor()
  const heading = page.getByRole('heading', { name: '流转' })
  await expect.poll(async () => (await heading.boundingBox())?.y).toBeLessThan(200)

  // The last section is too short to be scrolled to the top of the page.
  await page.getByRole('tab', { name: '其他' }).click()
  await tab('其他').waitFor()
  await page.locator('.page-frame__content').evaluate((area) => area.scrollTo(0, 0))
  await tab('基础信息').waitFor()
})

test('a section stays in view while the lists above it are loading', async ({ phone, backend }) => {
  const page = await phone.launch('节点详情')
  for (const name of ['任务', '报告', '评论']) await page.getByRole('region', { name }).waitFor()
  const lists = ['getTaskListByTargetId', 'queryEvaluateReportPage', 'getTaskReportListForTarget', 'log/list']
  const releases = lists.map((path) => backend.holdNext(path))
  await tap(page, '详细模式')
  const tab = page.getByRole('tab', { name: '其他' })
  await tab.click()
  for (const release of releases) release()
  for (const name of ['任务', '报告', '评论']) await page.getByRole('region', { name }).waitFor()
  await page.getByRole('region', { name: '日志' }).getByRole('listitem').first().waitFor()
  const heading = page.getByRole('heading', { name: '其他' })
  await expect.poll(async () => (await heading.boundingBox())?.y).toBeLessThan(300)
  expect(await tab.getAttribute('aria-selected')).toBe('true')
})

test('scripts in the texts of a work target do not run', async ({ phone }) => {
  for (const entry of ['恶意内容', '恶意节点']) {
    const page = await phone.launch(entry)
    await tap(page, '详细模式')
    await see(page, '先清理三年没有往来的客户。')
    await see(page, '客户名单已核对一遍。')
    await seeNo(page, 'onerror')
    expect(await page.evaluate(() => 'targetScriptRan' in window)).toBe(false)
    await phone.pressBack()
    await expect.poll(phone.depth).toBe(0)
  }
})

test('a user can open a work target in the work collection and change its progress', async ({ phone }) => {
  const page = await phone.open('/quorixMobile/workmanager/workrecueillir?tab=2&params=%7B%7D')
  const card = page.getByRole('article', { name: '完成年度服务合同签约', exact: true })
  await card.getByText('完成年度服务合同签约').first().click()
  const attributes = page.getByRole('region', { name: '目标信息' })
  await attributes.getByText('目标进度：').waitFor()
  // Until the target has loaded, a tap has no effect.
  await attributes.locator('.van-loading').waitFor({ state: 'hidden' })
  await attributes.getByText('目标进度：').click()
  await page.getByRole('spinbutton').fill('35')
  await tap(page, '保存')
  await attributes.getByText('35%').waitFor()

  await tap(page, '返回')
  await attributes.waitFor({ state: 'hidden' })
  await page.getByRole('article').first().waitFor()
  expect(await phone.depth()).toBe(1)
})
