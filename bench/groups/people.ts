// Measures how long it takes to select a person in the people picker: among 2,000 people, compared with 20.
import type { Page } from 'playwright-core'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

export const ownPages = ['desktopPeople']

/** Runs in the page. Returns the average time of selecting a person, from the start of a frame to its end. */
async function timeTicks(ticks: number) {
  // The loop goes on right after an animation frame callback, so the click falls before that
  // frame's style, layout and paint. A task queued then runs only after them, and so its start
  // marks the end of the frame.
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const people = document.querySelectorAll<HTMLElement>('.tree-rows [role=checkbox]:not([aria-label])')
  // The clicks go round these boxes: with 8 of them, click 8 lands on box 0 again, and 48 clicks
  // give 6 to each. With no box at all, the index is NaN and reading `ariaChecked` throws.
  const boxes = [...people].slice(0, 8)
  let total = 0
  for (let count = 0; count < ticks; count++) {
    const box = boxes[count % boxes.length] as HTMLElement
    const before = box.ariaChecked
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    box.click()
    await nextTask()
    total += performance.now() - start
    // Read after the clock has stopped, so the check adds nothing to the time. The error rejects
    // the whole run instead of returning an average of clicks without effect.
    if (box.ariaChecked === before) throw new Error('The tick did not show.')
  }
  return total / ticks
}

/**
 * Ids count from 0 and names from 1, so 员工20 has the id `person-19`. It is the last person of the
 * small list and also exists in the large one.
 */
const levelOf = (size: number) =>
  Array.from({ length: size }, (_, index) => ({ id: `person-${index}`, name: `员工${index + 1}`, type: '2' }))

export default async function measurePicking(device: Device, rounds: number): Promise<Figure[]> {
  async function openOnPhone(page: Page) {
    await page.goto(pageUrl('quorixMobile', '/nativeload/businessAdd/menu-handover/2'))
    await page.getByRole('button', { name: '监交人' }).click()
  }

  async function openOnDesktop(page: Page) {
    const units = [{ id: 'unit', organName: '公司' }]
    await page.route('**/getUserEnterpriseList', (route) =>
      route.fulfill({ json: { status: 200, data: units } }),
    )
    await page.setViewportSize({ width: 1280, height: 800 })
    await page.goto(pageUrl('desktopPeople'))
  }

  const time = (size: number, open: (page: Page) => Promise<void>, slowdown: number) => () =>
    device.inFreshPage(slowdown, async (page) => {
      // Set before `open` loads the page, so that no request for the people can get past it.
      await page.route('**/queryBusinessTree', (route) =>
        route.fulfill({ json: { status: 200, data: levelOf(size) } }),
      )
      await open(page)
      await page.getByRole('tab', { name: '组织机构' }).click()
      // Without `exact`, the name would also match 员工200 and others among 2,000 people, and
      // waiting fails when several elements match.
      await page.getByRole('checkbox', { name: '员工20', exact: true }).waitFor()
      // The first run is not counted, because the browser is still compiling the code.
      await page.evaluate(timeTicks, 48)
      return page.evaluate(timeTicks, 48)
    })

  const { large, small, desktopLarge, desktopSmall } = await takeTurns(rounds, {
    large: time(2000, openOnPhone, SLOWDOWN),
    small: time(20, openOnPhone, SLOWDOWN),
    desktopLarge: time(2000, openOnDesktop, 1),
    desktopSmall: time(20, openOnDesktop, 1),
  })
  return [
    { name: 'Tick among 2,000 people / among 20', ours: large, against: small, goal: 1.5 },
    { name: 'The same on the desktop', ours: desktopLarge, against: desktopSmall, goal: 1.5 },
  ]
}
