import type { Locator, Page } from 'playwright-core'
import { see } from './journey'

/** Opens the scene designer in a window with the size of a desktop. */
export async function openDesigner(page: Page, url: string, query: string) {
  await page.setViewportSize({ width: 1280, height: 800 })
  await page.goto(`${url}/sceneDesigner/?${query}`)
  await see(page, '业务单元')
}

/** Returns the node of the diagram that contains this text. */
export const place = (page: Page, name: string) =>
  page.locator('.scene-place').filter({ hasText: name }).first()

/** Drags an element with the mouse to this position on the page. */
export async function drag(page: Page, target: Locator, to: { x: number; y: number }) {
  await target.hover()
  await page.mouse.down()
  await page.mouse.move(to.x - 30, to.y - 30)
  await page.mouse.move(to.x, to.y)
  await page.mouse.up()
}
