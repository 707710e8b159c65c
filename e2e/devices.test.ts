import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'

test('a swipe scrolls the page first, and then the device list', async ({ phone, tab }) => {
  const page = await phone.launch('设备检验')
  await see(page, '1号立式加工中心')
  const list = page.locator('.wq-devices__list')
  const topOf = (selector: string) => page.locator(selector).evaluate((box) => box.scrollTop)
  const touch = await tab.context().newCDPSession(tab)

  /** Moves a finger that starts on the device list by this distance. */
  async function swipe(distance: number) {
    const { x = 0, y = 0 } = (await list.boundingBox()) ?? {}
    const at = (share: number) => [{ x: x + 60, y: y + 250 + distance * share }]
    await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) })
    for (let step = 1; step <= 10; step++)
      await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step / 10) })
    // After `touchCancel`, the list stops immediately. After `touchEnd`, it would continue to scroll.
    await touch.send('Input.dispatchTouchEvent', { type: 'touchCancel', touchPoints: [] })
  }

  // Moves the devices down, as on a page with a banner above them.
  await page.locator('[data-id=devices]').evaluate((box) => {
    box.style.marginTop = '160px'
    box.dispatchEvent(new Event('scroll'))
  })
  await expect.poll(() => list.evaluate((box) => box.style.overflowY)).toBe('hidden')

  await swipe(-350)
  await expect.poll(() => topOf('.style-screen')).toBeGreaterThan(100)
  expect(await topOf('.wq-devices__list')).toBe(0)
  await expect.poll(() => list.evaluate((box) => box.style.overflowY)).toBe('auto')
  const pageTop = await topOf('.style-screen')

  await swipe(-150)
  await expect.poll(() => topOf('.wq-devices__list')).toBeGreaterThan(50)
  await swipe(250)
  await expect.poll(() => topOf('.wq-devices__list')).toBe(0)
  expect(await topOf('.style-screen')).toBe(pageTop)
  await swipe(250)
  await expect.poll(() => topOf('.style-screen')).toBe(0)

  await page.getByRole('tab', { name: /输送设备/ }).click()
  await seeNo(page, '超期补检')
  await page.getByRole('checkbox', { name: /选择输送设备/ }).click()
  await see(page, '明细(6)')
  await tap(page, '安排检验')
  await see(page, '明细(0)')

  await phone.pressBack()
  await see(await phone.launch('检验计划'), '6号滚筒输送线')
})
