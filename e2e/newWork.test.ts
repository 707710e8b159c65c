import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('a record that is created from a chat message appears in the same chat', async ({ phone }) => {
  const chat = await phone.launch('消息转业务')
  await tap(chat, '转为业务')
  const page = await phone.top('msgrelation')
  await page.getByPlaceholder('搜索').fill('拜访')
  await page.getByPlaceholder('搜索').press('Enter')
  await tap(page, '拜访记录')
  await page.getByLabel('拜访主题', { exact: true }).fill('报价回访')
  await tap(page, '保存')

  await see(chat, '报价回访')
  expect(await phone.depth()).toBe(1)
})

test('a user can repeat an earlier search from the search history', async ({ phone }) => {
  const page = await phone.launch('工作部件')
  await tap(page, '推荐内容')
  await page.getByRole('group', { name: '创建人' }).getByText('+添加成员').click()
  await page.getByRole('checkbox', { name: '李强' }).first().click()
  await tap(page, '确定')
  await see(page, '当前筛选条件')
  const saved = phone.screen.waitForResponse(
    (answer) => answer.url().includes('search/save') && answer.status() === 200,
  )
  await tap(page, '保存并搜索')
  await saved
  await see(page, 'identity-liqiang')
  await seeNo(page, '设置推荐内容')

  await tap(page, '推荐内容')
  await tap(page, '筛选历史')
  await see(page, '已选条件4')
  await tap(page, '已选条件3')
  await tap(page, '确定')
  await seeNo(page, '已保存筛选')
  await tap(page, '保存并搜索')
  await see(page, 'menu-visit')
})

test('an option in the filter does not move when the user selects it', async ({ phone }) => {
  await phone.screen.setViewportSize({ width: 320, height: 568 })
  const centre = await phone.open('/quorixMobile/workmanager/workrecueillir')
  await tap(centre, '筛选')
  await centre.getByRole('checkbox', { name: '订单' }).waitFor()
  await centre.getByRole('checkbox', { name: '用印申请' }).waitFor()

  // Browsers with scroll anchoring would keep the option in its place anyway. It is switched off, because iOS
  // does not have it.
  await centre.addStyleTag({ content: '* { overflow-anchor: none }' })
  const chip = centre.getByRole('checkbox', { name: '用印申请' })
  const height = async () => (await chip.boundingBox())?.y ?? NaN
  await chip.click({ trial: true })
  const before = await height()
  await chip.click()
  await see(centre, '当前筛选条件')
  await expect.poll(async () => Math.abs((await height()) - before)).toBeLessThan(2)
})

test('a new visit is still in the list after the user filters by visits', async ({ phone }) => {
  const centre = await phone.open('/quorixMobile/workmanager/workrecueillir')
  await tap(centre, '添加工作')
  await centre.getByRole('tab', { name: '客户经营' }).click()
  await centre.getByRole('radio', { name: '拜访记录' }).click()
  await tap(centre, '确定')
  await centre.getByLabel('拜访主题', { exact: true }).fill('年终回访')
  await tap(centre, '保存')
  await seeNo(centre, '添加工作')
  const added = centre.getByRole('article', { name: '年终回访' })
  await added.waitFor()

  await tap(centre, '筛选')
  await centre.getByRole('checkbox', { name: '拜访记录' }).click()
  await tap(centre, '搜索')
  await see(centre, '当前正在筛选')
  await added.waitFor()
  await centre.getByRole('article', { name: '杭州云栖智能科技有限公司' }).waitFor({ state: 'hidden' })

  await tap(centre, '管理标签')
  await tap(centre, '+添加新标签')
  await centre.getByLabel('标签名称').fill('回访')
  await tap(centre, '确认')
  await centre.getByLabel('编辑回访').waitFor()
  await tap(centre, '复制内容')

  const pickPage = await phone.top('viewType=pick')
  await tap(pickPage, '年终回访')
  await tap(pickPage, '复制到标签')
  await pickPage.getByRole('radio', { name: '回访' }).click()
  await tap(pickPage, '确定')
  await tap(pickPage, '确认')
  await see(pickPage, '已选择：0条')
  await pickPage.getByRole('tab', { name: '回访' }).click()
  await expect
    .poll(() => pickPage.getByRole('article').allInnerTexts())
    .toEqual([expect.stringContaining('年终回访')])
})
