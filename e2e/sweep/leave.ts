import type { Frame, Locator } from 'playwright-core'
import { readScreen } from './readScreen'
import type { Visit } from './visit'

/**
 * The largest number of taps that a user may need to leave a page. The first taps may only close a dialog or
 * a panel that covers the page.
 */
const MOST_STEPS = 3
const WAY_OUT = /^(返回|关闭|取消|确定|确认|知道了|我知道了)$/

const ARROW = /^返回$/

/** Taps a button with this name that no other element covers. Returns whether there was one. */
const tapIn = (place: Frame | Locator, name: RegExp) =>
  place.getByRole('button', { name }).evaluateAll((buttons: HTMLElement[]) => {
    const free = buttons.find((button) => {
      const { x, y, width, height } = button.getBoundingClientRect()
      return button.contains(document.elementFromPoint(x + width / 2, y + height / 2))
    })
    // Taps a little later, because a page that is already closing could not return the result.
    if (free) setTimeout(() => free.click())
    return Boolean(free)
  })

/**
 * Taps a button that leaves the page. If the page has no such button, taps a button of the native app. The
 * back gesture of the phone does not count as a way to leave.
 */
async function tapWayOut(visit: Visit) {
  if (!(await visit.inPage((page) => tapIn(page, WAY_OUT))))
    await tapIn(visit.phone.screen.locator('.layer:not([inert])'), WAY_OUT)
}

/**
 * Returns whether the user can get back to the home screen. With "page", only the buttons on the screen are
 * used, because an iPhone has no others. With "phone", the phone's back button is used.
 */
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

/**
 * Returns whether the page has a back arrow that does nothing: the page stays the same, and no page closes.
 */
export async function hasDeadArrow(visit: Visit): Promise<boolean> {
  const before = await whatShows(visit)
  if (!(await visit.inPage((page) => tapIn(page, ARROW)))) return false
  await visit.settle({ mayBeUnfinished: true })
  return (await whatShows(visit)) === before
}
