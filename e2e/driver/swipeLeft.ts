import type { Locator } from 'playwright-core'

/**
 * Swipes a row to the left, so that its buttons appear. This needs a real touch, because Vant ignores the
 * mouse here.
 */
export async function swipeLeft(row: Locator) {
  const box = await row.boundingBox()
  const y = (box?.y ?? 0) + Math.min(60, (box?.height ?? 0) / 2)
  const input = await row.page().context().newCDPSession(row.page())
  await input.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 300, y }] })
  for (const x of [270, 230, 180])
    await input.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x, y }] })
  await input.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}
