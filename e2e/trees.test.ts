// Tests which rows of a tree are rendered. This needs a real browser, because it depends on the positions of
// the rows.
import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'

test('a tree with thousands of people only renders the rows near the screen', async ({ phone }) => {
  const page = await phone.launch('逐级加载的树')
  const person = (name: string) => page.getByRole('checkbox', { name, exact: true })
  const scrollTo = (block: 'start' | 'end') =>
    page.locator('.tree-rows').evaluate((rows, edge) => rows.scrollIntoView({ block: edge }), block)

  await tap(page, '生产基地（2000人）')
  await person('技工1').click()
  await scrollTo('end')
  await person('技工2000').click()
  await see(page, '已选 2')
  await person('技工1').waitFor({ state: 'detached' })
  await expect.poll(() => page.locator('.tree-line').count()).toBeLessThan(100)

  await scrollTo('start')
  expect(await person('技工1').isChecked()).toBe(true)
})
