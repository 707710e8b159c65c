// Compares long lists of options with short ones. Measures how long it takes to open a desktop form with many
// drop-downs, and to open a single list of options.
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'
import type {} from '../forms/main'

export const ownPages = ['forms']

export default async function measureChoices(device: Device, rounds: number): Promise<Figure[]> {
  // Playwright sends the source text of `measure` to the browser and runs it there, so the
  // function cannot use variables of this module. This is why each call below writes its numbers
  // out instead of taking them from a parameter.
  const inPage = (measure: () => Promise<number>) => () =>
    device.inFreshPage(1, async (page) => {
      await page.goto(pageUrl('forms'))
      // The script of the page puts `timeOptions` on `window`. Without this wait, a measurement
      // could start too early and fail, because the function would not exist yet.
      await page.waitForFunction(() => 'timeOptions' in window)
      return page.evaluate(measure)
    })

  // Both entries of a pair differ only in the number of options, so their ratio shows what the
  // longer list costs.
  const times = await takeTurns(rounds, {
    order500: inPage(() => window.timeOrder(500)),
    order3: inPage(() => window.timeOrder(3)),
    list3000: inPage(() => window.timeOptions(3000, 'mobile', 'checkbox')),
    list30: inPage(() => window.timeOptions(30, 'mobile', 'checkbox')),
    wheel3000: inPage(() => window.timeOptions(3000, 'mobile', 'select')),
    wheel30: inPage(() => window.timeOptions(30, 'mobile', 'select')),
    drop3000: inPage(() => window.timeOptions(3000, 'desktop', 'select')),
    drop30: inPage(() => window.timeOptions(30, 'desktop', 'select')),
  })
  return [
    { name: 'Open an order: 500 options / 3', ours: times.order500, against: times.order3, goal: 1.3 },
    { name: 'Open a check list: 3,000 options / 30', ours: times.list3000, against: times.list30, goal: 2 },
    { name: 'Open a wheel: 3,000 options / 30', ours: times.wheel3000, against: times.wheel30, goal: 2 },
    { name: 'Open a drop-down: 3,000 options / 30', ours: times.drop3000, against: times.drop30, goal: 2 },
  ]
}
