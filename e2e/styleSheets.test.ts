import { menuOf } from '@simulator/gateways/records/recordStore'
import { expect } from 'vitest'
import { see, test } from './driver/journey'

// This needs a real browser, because only its CSS parser shows what a manipulated style sheet does.
test('the style sheet of a form does not change the page around the form', async ({ phone, backend }) => {
  menuOf(backend.db, 'menu-customer').form.config.styleSheets = String.raw`
    .a, body, .b\) { order: 1 }
    .a\(, body { order: 2 }
    .a[title="\""], body { order: 3 }
    .wq-field { body:has(&) { order: 4 } }
    .a[title="{} body { order: 5 } /*"] { order: 6 }
    .wq-field { border: 3px solid var(--wq-common-color); border-top: none }
    .none, .wq-field:not(.x, .y) { order: 7 }`

  const page = await phone.open('/quorixMobile/nativeload/businessAdd/menu-customer/2')
  await see(page, '客户名称')
  const orderOf = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate((element) => getComputedStyle(element).order)
  expect([await orderOf('body'), await orderOf('.wq-field')]).toEqual(['0', '7'])
  const field = page.locator('.wq-field').first()
  expect(await field.evaluate((element) => getComputedStyle(element).borderLeftWidth)).toBe('3px')
})
