import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('a record made out of a message comes back to the chat that asked for it', async ({ phone }) => {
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

test('the recommended filter saves a search with its people, and switches back to an earlier one', async ({
  phone,
}) => {
  const page = await phone.launch('工作部件')
  await tap(page, '推荐内容')
  await page.getByRole('group', { name: '创建人' }).getByText('+添加成员').click()
  await page.getByRole('checkbox', { name: '李强' }).first().click()
  await tap(page, '确定')
  await see(page, '当前筛选条件')
  const saved = phone.screen.waitForResponse((answer) => answer.url().includes('search/save') && answer.status() === 200)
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
