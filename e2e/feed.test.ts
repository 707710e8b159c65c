import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

const scrollToEnd = (page: Frame) =>
  page.locator('.style-screen').evaluate((screen) => (screen.scrollTop = screen.scrollHeight))

/** Scrolls to the end again and again, until this text is displayed. */
async function scrollTo(page: Frame, text: string) {
  const look = async () => {
    await scrollToEnd(page)
    return page.getByText(text).count()
  }
  await expect.poll(look, { timeout: 30_000 }).toBeGreaterThan(0)
}

test('the header stays in place while more posts are loaded', async ({ phone }) => {
  const feed = await phone.launch('伙伴动态')
  await see(feed, '客户开放日回顾（第30期）')
  const header = feed.locator('.wq-records__header')
  const top = (await header.boundingBox())?.y

  await scrollTo(feed, '第28期')
  expect((await header.boundingBox())?.y).toBe(top)

  await tap(feed, '校园')
  await see(feed, /共\s60\s条/)
  expect(await feed.locator('.style-screen').evaluate((screen) => screen.scrollTop)).toBe(0)
})

test('a list with two columns adds new cards to the shorter column', async ({ phone }) => {
  const page = await phone.launch('动态速览')
  await see(page, '新校区施工简报（第30期）')
  const columns = page.locator('.wq-waterfall').first().locator('.long-list')
  const before = await columns.allTextContents()

  await scrollTo(page, '新校区施工简报（第29期）')
  const after = await columns.allTextContents()
  expect(after.map((text, column) => text.slice(0, before[column]?.length))).toEqual(before)
  const [left = 0, right = 0] = await columns.evaluateAll((all) => all.map((column) => column.clientHeight))
  const tallestCard = await columns
    .locator('.wq-card')
    .evaluateAll((all) => Math.max(...all.map((card) => card.clientHeight)))
  expect(Math.abs(left - right)).toBeLessThanOrEqual(tallestCard + 8)
})
