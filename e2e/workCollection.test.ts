import type { Frame, Locator } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

const CENTRE = '/quorixMobile/workmanager/workrecueillir'

const cardOf = (page: Frame, name: string) => page.getByRole('article', { name, exact: true })
const topOf = async (part: Locator) => Math.round((await part.boundingBox())?.y ?? NaN)

test('the tabs and filters of the work collection stay visible when the user scrolls', async ({ phone }) => {
  const page = await phone.open(CENTRE)
  const strip = page.getByRole('region', { name: '置顶' })
  await strip.waitFor()
  // If the rows have loaded before the pinned items, those are above the visible area. So the test scrolls to
  // the top until they are visible.
  await expect
    .poll(() =>
      page
        .getByRole('main')
        .evaluate((area) => area.scrollTo(0, 0))
        .then(() => topOf(strip)),
    )
    .toBeGreaterThan(0)
  const top = await topOf(strip)

  const scrollToEnd = () => page.getByRole('main').evaluate((area) => area.scrollTo(0, area.scrollHeight))
  await expect
    .poll(() => scrollToEnd().then(() => page.getByText('没有更多了').isVisible()), { timeout: 20_000 })
    .toBe(true)
  expect(await topOf(page.locator('.bars'))).toBe(top)

  await page.getByRole('tab', { name: '我关注的' }).click()
  await cardOf(page, '杭州云栖智能科技有限公司').waitFor()
  await expect.poll(() => topOf(page.locator('.bars'))).toBe(top)
  expect(await topOf(page.getByRole('article').first())).toBeGreaterThan(top)
})

test('the work collection shows new comments and approved tasks', async ({ phone }) => {
  const page = await phone.open(`${CENTRE}?tab=2`)
  await cardOf(page, '云栖智能一期交付').getByRole('button', { name: '更多' }).click()
  await tap(page, '验收')
  await tap(phone.screen, '同意')
  await expect.poll(phone.depth).toBe(1)

  await cardOf(page, '完成年度服务合同签约').getByRole('button', { name: '更多' }).click()
  await tap(page, '评论')
  await see(page, '添加评论')
  await expect.poll(() => page.locator('textarea').first().inputValue()).toContain('完成年度服务合同签约')
  await tap(page, '保存')
  await seeNo(page, '添加评论')

  await page.getByRole('tab', { name: '我关注的' }).click()
  await cardOf(page, '云栖智能一期交付').getByText('已完成').waitFor()
  await page.getByRole('tab', { name: '全部' }).click()
  await page
    .getByRole('article', { name: /^关于完成年度服务合同签约/ })
    .getByText('关联结构：')
    .waitFor()
})
