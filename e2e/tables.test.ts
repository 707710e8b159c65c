import { formSubmissions } from '@simulator/data/formLookups'
import type { Frame, Locator } from 'playwright-core'
import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

const rowOf = (page: Frame, title: string) => page.getByRole('group', { name: title, exact: true })

const isOnScreen = (target: Locator) =>
  target.evaluate((element) => {
    const { top, bottom } = element.getBoundingClientRect()
    return top >= 0 && bottom <= innerHeight
  })

test('an invalid cell in a folded row far from the screen stops the save and is brought into view', async ({
  phone,
  backend,
}) => {
  const page = await phone.launch('表单样例')
  await page.getByLabel('Filled in').check()
  await tap(page, '差旅报销')
  await see(page, '费用1')
  await page.getByLabel('Filled in').evaluate(() => {
    const values = document.querySelector('#gallery-values') as HTMLTextAreaElement
    const stored = JSON.parse(values.value) as { table_costs: object[] }
    const [usual] = stored.table_costs
    stored.table_costs = Array.from({ length: 120 }, (_, at) =>
      at === 59 ? { ...usual, input_purpose: '', showtable: true } : { ...usual },
    )
    values.value = JSON.stringify(stored)
    values.dispatchEvent(new Event('input'))
  })
  await page.click('#gallery-open')
  await see(page, '5,520 元')
  expect(await rowOf(page, '费用60').count()).toBe(0)

  await tap(page, '提交报销')
  await see(page, '事由必须填写')
  const purpose = rowOf(page, '费用60').getByLabel('事由')
  await expect.poll(() => isOnScreen(purpose)).toBe(true)
  await expect.poll(() => page.locator('.wq-table__row').count()).toBeLessThan(25)

  await purpose.fill('返程车票')
  await tap(page, '提交报销')
  await see(page, '提交成功')
  expect(backend.db(formSubmissions)).toHaveProperty(
    '0.businessData.table_costs.59.input_purpose',
    '返程车票',
  )
})
