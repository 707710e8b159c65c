import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'
import { swipeLeft } from './driver/swipeLeft'

test('several memos can be deleted together', async ({ phone }) => {
  const home = await phone.launch('日程')
  await tap(home, '日程列表')
  const row = home.locator('.swipe-row', { hasText: '电话回访要点' })
  await swipeLeft(row)
  await row.getByText('删除').click()
  await tap(home, '确认')
  await seeNo(home, '电话回访要点')

  await tap(home, '更多')
  await tap(home, '批量操作')
  const batch = await phone.top('/editMemorandumList/1/')
  await tap(batch, '季度盘点')
  await tap(batch, '删除')
  await tap(batch, '确认')
  await expect.poll(phone.depth).toBe(1)
  await seeNo(home, '季度盘点')

  const scrollDown = () => home.getByRole('main').evaluate((area) => area.scrollTo(0, 1e6))
  await expect.poll(() => scrollDown().then(() => home.getByText('已全部加载').count())).toBe(1)
  await see(home, '客户管理系统二期启动会')
})

test('the user can scroll to the last of many search results', async ({ phone }) => {
  const search = await phone.launch('搜索我的备忘')
  await search.getByRole('searchbox').fill('报价')
  await see(search, '供应商报价摘录')
  await tap(search, '清除')
  const scrollDown = () => search.getByRole('main').evaluate((area) => area.scrollTo(0, 1e6))
  await expect.poll(() => scrollDown().then(() => search.getByText('二期启动会').count())).toBe(1)

  await search.getByRole('searchbox').fill('九五折')
  await seeNo(search, '二期启动会')
  await tap(search, '供应商报价摘录')
  await tap(search, '查看报价')
  expect(await search.evaluate(() => 'wasAttacked' in window)).toBe(false)
})
