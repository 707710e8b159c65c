import { item } from '@simulator/styleGallery/design'
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

/** Waits until a panel is open and no longer moves. Until then, it ignores taps. */
const standing = (page: Frame, selector: string) =>
  page.locator(`${selector}:not([class*="-enter-active"])`).filter({ visible: true }).waitFor()

test('the list of machines can be filtered by workshop, type and date', async ({ phone }) => {
  const page = await phone.launch('设备台账')
  const list = page.locator('[data-id=machines]')
  await see(page, '共找到46条记录')

  const rows = list.locator('.wq-list-frame')
  const scrollToEnd = () => rows.evaluate((frame) => frame.scrollTo(0, frame.scrollHeight))
  await expect
    .poll(() => scrollToEnd().then(() => list.getByText('没有更多了').count()), { timeout: 30_000 })
    .toBe(1)
  expect(await rows.evaluate((frame) => frame.scrollTop)).toBeGreaterThan(1000)

  await page.locator('[data-id=workshop]').getByRole('button').click()
  await standing(page, '.van-dropdown-item__content')
  await page.getByRole('menuitem', { name: '装配车间' }).click()
  await see(page, '共找到13条记录')
  expect(await rows.evaluate((frame) => frame.scrollTop)).toBe(0)

  await tap(page, '更多筛选')
  await page.locator('.wq-more-panel').getByText('起重设备').click()
  await tap(page, '开始时间')
  await standing(page, '.wheel-sheet')
  await tap(page, '确认')
  await seeNo(page, '选择日期')
  await tap(page, '确定')
  await see(page, /共找到[1-7]条记录/)

  await tap(page, '运行状态')
  await standing(page, '.wq-condition-panel .van-popup')
  await phone.pressBack()
  await seeNo(page, '重置')
  await see(page, '更多筛选')
})

test('a tap on a search field opens the search page that is configured for this field', async ({ phone }) => {
  const search = { disabled: true, link: { type: '2', staticUrl: 'https://example.com/search' } }
  const page = await phone.open('/styleGallery/')
  await page
    .locator('#gallery-definition')
    .fill(JSON.stringify({ list: [item('search_list', 'found', { search })] }))
  await page.locator('#gallery-open').click()
  await page.locator('[data-id=found]').getByRole('search').tap()
  await see(page, 'callback toOutUrl')
})

test('a swipe outside an open popover closes the popover', async ({ phone }) => {
  const page = await phone.launch('动态速览')
  await tap(page, '卡片')
  const more = page.getByLabel('更多操作').filter({ visible: true }).first()
  const popover = page.locator('.wq-popover')
  await more.tap()
  await popover.waitFor()

  const input = await page.page().context().newCDPSession(page.page())
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...xs: number[]) =>
    input.send('Input.dispatchTouchEvent', { type, touchPoints: xs.map((x) => ({ x, y: 700 })) })
  await touch('touchStart', 250)
  for (const x of [220, 180, 140]) await touch('touchMove', x)
  await touch('touchEnd')
  await popover.waitFor({ state: 'hidden' })

  await more.tap()
  await popover.waitFor()
})
