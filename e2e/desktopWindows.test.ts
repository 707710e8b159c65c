import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, test } from './driver/journey'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

async function openDesktop(page: Page, url: string) {
  await page.setViewportSize({ width: 1280, height: 800 })
  await page.goto(`${url}/gallery/`)
  await page.locator('#gallery-platform').selectOption('desktop')
  await see(page, 'All controls')
}

/** Drags the middle of an element by this distance in pixels, with the mouse. */
async function drag(page: Page, selector: string, x: number, y: number) {
  const box = await page.locator(selector).boundingBox()
  if (!box) throw new Error(`${selector} is not on screen.`)
  const from = [box.x + box.width / 2, box.y + box.height / 2] as const
  await page.mouse.move(...from)
  await page.mouse.down()
  await page.mouse.move(from[0] + x / 2, from[1] + y / 2)
  await page.mouse.move(from[0] + x, from[1] + y)
  await page.mouse.up()
}

test('a window can be dragged, resized, minimised and closed', async ({ tab, site }) => {
  await openDesktop(tab, site.url)
  await press(tab, 'All controls')
  const frame = tab.locator('.el-layer-frame')
  const place = () => frame.boundingBox()
  await expect.poll(place).toEqual({ x: 360, y: 220, width: 560, height: 360 })

  await drag(tab, '.el-layer-title', 2000, 2000)
  await expect.poll(place).toMatchObject({ x: 1230, y: 750 })
  await press(tab, 'Window')
  await see(tab, '合同')
  await press(tab, '关闭')

  // When the size of the page changes, a window that was dragged returns to the middle.
  await tab.setViewportSize({ width: 1282, height: 800 })
  await expect.poll(place).toMatchObject({ x: 361, y: 220 })
  await drag(tab, '.el-layer-title', -2000, -2000)
  await expect.poll(place).toMatchObject({ x: -510, y: 0 })
  await tab.setViewportSize({ width: 1280, height: 800 })
  await expect.poll(place).toMatchObject({ x: 360, y: 220 })
  await drag(tab, '.el-layer-resize', 100, 60)
  await expect.poll(place).toMatchObject({ width: 660, height: 420 })
  await drag(tab, '.el-layer-resize', -600, 0)
  expect((await place())?.width).toBeGreaterThanOrEqual(200)

  await press(tab, '最小化')
  await seeNo(tab, '甲方：青禾科技有限公司')
  await press(tab, '还原')
  await see(tab, '甲方：青禾科技有限公司')
  await press(tab, '确认并关闭')
  await see(tab, '已确认')
  await frame.waitFor({ state: 'detached' })
})

test('a dialog can be dragged by its header', async ({ tab, site }) => {
  await openDesktop(tab, site.url)
  await press(tab, 'Dialog')
  const dialog = tab.locator('.wq-drag-class:visible')
  await expect.poll(async () => (await dialog.boundingBox())?.x).toBe(370)
  await drag(tab, '.wq-drag-class:visible .el-dialog__header', -100, -50)
  await expect.poll(async () => (await dialog.boundingBox())?.x).toBe(270)
  // In a smaller page, the dialog might be out of reach, so it returns to the middle.
  await tab.setViewportSize({ width: 1000, height: 800 })
  await expect.poll(async () => (await dialog.boundingBox())?.x).toBe(230)
  await press(tab, '确定')
  await dialog.waitFor({ state: 'hidden' })
})

test('the user can repeat an export that the server has rejected', async ({ tab, site, backend }) => {
  await openDesktop(tab, site.url)
  await press(tab, '差旅报销')
  await tab.getByLabel('Filled in').check()
  await tab.locator('#gallery-mode').selectOption('query')
  await press(tab, '更多')
  await tab.getByRole('menuitem', { name: '导出' }).click()
  await tab.getByRole('radio', { name: '报销附件' }).click()
  backend.failNext('exportBusinssExcel', 400)
  await press(tab, '确定')
  const layerOf = (selector: string) =>
    tab.locator(selector).evaluate((element) => Number(getComputedStyle(element).zIndex))
  await tab.locator('.van-toast:visible').waitFor()
  expect(await layerOf('.van-toast')).toBeGreaterThan(await layerOf('.el-overlay:visible'))

  const [file] = await Promise.all([tab.waitForEvent('download'), press(tab, '确定')])
  expect(file.suggestedFilename()).toBe('报销附件.xls')
})
