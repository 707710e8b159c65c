import type { Frame, Locator } from 'playwright-core'
import { readScreen } from './readScreen'
import type { Visit } from './visit'

/** A dialog or a panel may lie over the page, and goes first. */
const MOST_STEPS = 3
const WAY_OUT = /^(返回|关闭|取消|确定|确认|知道了|我知道了)$/

const ARROW = /^返回$/

/** Taps a button of this name, of those that nothing covers. Answers whether there was one. */
const tapIn = (place: Frame | Locator, name: RegExp) =>
  place.getByRole('button', { name }).evaluateAll((buttons: HTMLElement[]) => {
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
  if (!(await visit.inPage((page) => tapIn(page, WAY_OUT))))
    await tapIn(visit.phone.screen.locator('.layer:not([inert])'), WAY_OUT)
}

/** Whether the user gets home: by the page's own button, which is all that an iPhone has, or by the phone's. */
export async function canLeave(visit: Visit, by: 'page' | 'phone'): Promise<boolean> {
  for (let step = 0; step < MOST_STEPS && (await visit.phone.depth()); step++) {
    await (by === 'page' ? tapWayOut(visit) : visit.phone.pressBack())
    await visit.settle({ mayBeUnfinished: true })
  }
  return (await visit.phone.depth()) === 0
}

const whatShows = async (visit: Visit) =>
  JSON.stringify([
    await visit.phone.depth(),
    await visit.inPage((page) => page.evaluate(() => location.href)),
    await visit.inPage((page) => page.evaluate(readScreen)),
  ])

/** Whether the page has an arrow that changes nothing: neither the page nor what is open. */
export async function hasDeadArrow(visit: Visit): Promise<boolean> {
  const before = await whatShows(visit)
  if (!(await visit.inPage((page) => tapIn(page, ARROW)))) return false
  await visit.settle({ mayBeUnfinished: true })
  return (await whatShows(visit)) === before
}
