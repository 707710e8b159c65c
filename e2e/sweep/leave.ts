import type { Frame, Locator } from 'playwright-core'
import type { Visit } from './visit'

/** A dialog or a panel may lie over the page, and goes first. */
const MOST_STEPS = 3
const WAY_OUT = /^(返回|关闭|取消|确定|确认|知道了|我知道了)$/

/** Taps a button that leaves, of those that nothing covers. Answers whether there was one. */
const tapWayOutIn = (place: Frame | Locator) =>
  place.getByRole('button', { name: WAY_OUT }).evaluateAll((buttons: HTMLElement[]) => {
    const free = buttons.find((button) => {
      const { x, y, width, height } = button.getBoundingClientRect()
      return button.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
    // After this answer, which a page that closes could no longer give.
    if (free) setTimeout(() => free.click())
    return Boolean(free)
  })

/** In the page, or else in the native bar or screen on top. The phone's own gesture bar does not count. */
async function tapWayOut(visit: Visit) {
  if (!(await visit.inPage(tapWayOutIn))) await tapWayOutIn(visit.phone.screen.locator('.layer:not([inert])'))
}

/** Whether the user gets home: by the page's own button, which is all that an iPhone has, or by the phone's. */
export async function canLeave(visit: Visit, by: 'page' | 'phone'): Promise<boolean> {
  for (let step = 0; step < MOST_STEPS && (await visit.phone.depth()); step++) {
    await (by === 'page' ? tapWayOut(visit) : visit.phone.pressBack())
    await visit.settle({ mayBeUnfinished: true })
  }
  return (await visit.phone.depth()) === 0
}
