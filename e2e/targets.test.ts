import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const cardOf = (page: Frame, name: string) => page.getByRole('article', { name, exact: true })

test('a new work target appears in the list of targets', async ({ phone }) => {
  const page = await phone.launch('工作目标')
  await page.getByRole('article').first().waitFor()
  await tap(page, '创建目标')
  await page.getByRole('tab', { name: '行政事务' }).click()
  await tap(page, '年度目标')
  await page.getByPlaceholder('请输入名称').fill('上线新的客户门户')
  await tap(page, '保存')
  const card = cardOf(page, '上线新的客户门户')
  await card.waitFor()
  expect(await phone.depth()).toBe(1)

  await card.getByRole('button', { name: '更多' }).click()
  await tap(page, '+评论')
  await see(page, '添加评论')
  await page.locator('textarea').first().fill('先给三家老客户试用。')
  await tap(page, '保存')
  await seeNo(page, '添加评论')
  await card.getByRole('button', { name: '评论', exact: true }).click()
  await see(page, '先给三家老客户试用。')
  await phone.pressBack()
  await seeNo(page, '先给三家老客户试用。')
  await tap(page, '返回')
  await expect.poll(phone.depth).toBe(0)
})

test('a work target that is added in the tree view also appears in the list', async ({ phone }) => {
  const tree = await phone.open('/quorixMobile/target/mind?businessId=annual-1&menuId=menu-annual')
  await tap(tree, '华东地区新签 1200 万元的更多操作')
  await tap(tree, '添加下级节点')
  await tree.getByPlaceholder('节点名称').fill('苏州办事处')
  await tap(tree, '确认')
  await tap(tree, '苏州办事处的更多操作')
  await tap(tree, '查看详情')
  await see(tree, '目标状态：')
  await phone.pressBack()
  await seeNo(tree, '目标状态：')
  await tap(tree, '返回')
  await expect.poll(phone.depth).toBe(0)

  const list = await phone.launch('工作目标')
  await cardOf(list, '华东地区新签 1200 万元').getByRole('button', { name: '子目标' }).click()
  await cardOf(list, '苏州办事处').waitFor()
  await phone.pressBack()
  await seeNo(list, '苏州办事处')
  expect(await phone.depth()).toBe(1)
})
