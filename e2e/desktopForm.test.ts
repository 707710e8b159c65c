// What only a browser shows of the desktop form: where it leads the user, and that both platforms share the values.
import { expect } from 'vitest'
import { test } from './driver/journey'

const field = (type: string, name: string, more = {}) => ({ type, name, key: name, model: name, ...more })
const REQUIRED = { rules: [{ required: true, message: '必须填写' }] }

test('a failing field is brought out of its closed tab and fold, and keeps its entry on the phone', async ({
  tab,
  site,
}) => {
  const fold = {
    ...field('grid', '补充', { options: { showup: true, showtitle: true }, defaultCollapse: true }),
    columns: [{ span: 24, list: [field('input', '备用电话', REQUIRED)] }],
  }
  const tabs = field('tabs', '资料', {
    tabs: [
      { label: '基本', list: [field('input', '姓名')] },
      { label: '更多', list: [fold] },
    ],
  })
  await tab.setViewportSize({ width: 1280, height: 800 })
  await tab.goto(`${site.url}/gallery/index.html`)
  await tab.selectOption('#gallery-platform', 'desktop')
  await tab.fill('#gallery-definition', JSON.stringify({ list: [tabs] }))
  await tab.click('#gallery-open')
  await tab.getByLabel('姓名').fill('王芳')
  await tab.click('#gallery-check')

  const phone = tab.getByLabel('备用电话')
  await phone.fill('13800000001')
  await tab.selectOption('#gallery-platform', 'mobile')
  await tab.locator('.mobile-form-container').waitFor()
  expect(await tab.getByLabel('姓名', { exact: true }).inputValue()).toBe('王芳')
  expect(await tab.getByLabel('备用电话', { exact: true }).inputValue()).toBe('13800000001')
})

test('a shell can try the date picker of the desktop kit', async ({ phone }) => {
  const page = await phone.launch('桌面日期控件')
  await page.locator('.el-date-table td.available').getByText('15', { exact: true }).click()
  await page.locator('.el-date-table td.current').getByText('15', { exact: true }).waitFor()
})
