// Tests what needs a real browser: the fields of the desktop form that link to records and targets.
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

async function openSample(page: Page, url: string, name = '售后登记') {
  await page.setViewportSize({ width: 1280, height: 900 })
  await page.goto(`${url}/gallery/`)
  await page.locator('#gallery-platform').selectOption('desktop')
  await page.getByLabel('Filled in').check()
  await tap(page, name)
  await page.locator('.fm-desktop .opening-input').first().waitFor()
}

/** The elements of the drop-down list. The sample form has only one. */
const dropDown = (tab: Page) => ({
  list: tab.locator('.fm-desktop .el-select'),
  options: tab.locator('.link-options').getByRole('option'),
  keyword: tab.getByPlaceholder('请输入内容'),
})

test('a drop-down list can load more options after an error', async ({ tab, site, backend }) => {
  await openSample(tab, site.url)
  const { list, options, keyword } = dropDown(tab)
  await list.click()
  await options.first().waitFor()
  backend.failNext('/product/auth/business/es/query', 500)
  // The list may load the next page before it is scrolled: until its styles have loaded, its height is not
  // limited.
  const retry = tab.locator('.link-options').getByText('加载失败，点击重试')
  await tab.locator('.link-options .el-select-dropdown__wrap').hover()
  await expect
    .poll(async () => {
      await tab.mouse.wheel(0, 1000)
      return retry.isVisible()
    })
    .toBe(true)
  const before = await options.count()
  await retry.click()
  await expect.poll(() => options.count()).toBeGreaterThan(before)

  await keyword.fill('商务笔记本')
  await expect.poll(() => options.count()).toBe(3)
  await tab.keyboard.press('ArrowDown')
  await tab.keyboard.press('Enter')
  await expect.poll(() => list.textContent()).toContain('商务笔记本（14英寸）')
})

test('the Tab key closes a drop-down list', async ({ tab, site }) => {
  await openSample(tab, site.url)
  const { list, options, keyword } = dropDown(tab)
  await list.click()
  await options.first().waitFor()
  await keyword.press('Tab')
  await expect.poll(() => keyword.isVisible()).toBe(false)
  expect(await list.evaluate((field) => field.contains(document.activeElement))).toBe(false)

  await list.click()
  await options.first().waitFor()
  await keyword.fill('商务笔记本')
  await expect.poll(() => options.count()).toBe(3)
  await keyword.press('Escape')
  await expect.poll(() => keyword.isVisible()).toBe(false)
})

test('the list of work targets opens when the user moves to the field with the Tab key', async ({
  tab,
  site,
  backend,
}) => {
  await openSample(tab, site.url)
  const target = tab.getByLabel('所属目标')
  await tab.getByLabel('报修人').focus()
  await tab.keyboard.press('Tab')
  await see(tab, '验收与回款')
  // In the search form, Enter opens the people picker and does not start a search.
  await tab.getByPlaceholder('请选择负责人').press('Enter')
  await see(tab, '选择人员')
  await tap(tab, '取消')
  await seeNo(tab, '选择人员')
  const levels = backend.requestsTo('/item/query/tree').map(({ body }) => body as object)
  expect(levels.filter((body) => 'itemName' in body)).toHaveLength(1)
  await tap(tab, '取消')
  await seeNo(tab, '验收与回款')
  await expect.poll(() => target.evaluate((input) => input === document.activeElement)).toBe(true)
  await tab.keyboard.press('Enter')
  await tap(tab, '验收与回款')
  await tap(tab, '确定')
  await seeNo(tab, '管理员培训')

  await tab.locator('#gallery-mode').selectOption('query')
  await tap(tab, '点击查看导图')
  await expect.poll(() => backend.requestsTo('queryItemMasterBriefById/plan-11-3').length).toBe(1)
})

test('selecting a machine on an external page fills in the field of the form', async ({ tab, site }) => {
  await openSample(tab, site.url, '维保工单')
  await tab.getByLabel('设备', { exact: true }).click()
  await tab.frameLocator('iframe[title=选择设备]').getByText('消防水泵').click()
  await seeNo(tab, '选择设备')
  expect(await tab.getByLabel('设备', { exact: true }).inputValue()).toBe('消防水泵')
})
