// Measures a form that contains a table with 200 rows and 10 columns, compared with 10 rows: opening the
// form, and a keystroke in a cell whose column is added up.
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'
import type {} from '../forms/main'
import type { Platform } from '../forms/table'

export const ownPages = ['forms']

export default async function measureTables(device: Device, rounds: number): Promise<Figure[]> {
  // Returns a function that has not started yet, so that `takeTurns` decides when each run begins.
  const time = (rowCount: number, platform: Platform) => () =>
    device.inFreshPage(1, async (page) => {
      await page.goto(pageUrl('forms'))
      await page.waitForFunction(() => 'timeTable' in window)
      // The callback runs in the page and cannot see the variables of this function, so both
      // values travel as its argument.
      return page.evaluate((table) => window.timeTable(table.rowCount, table.platform), {
        rowCount,
        platform,
      })
    })
  const { long, short, longDesktop, shortDesktop } = await takeTurns(rounds, {
    long: time(200, 'mobile'),
    short: time(10, 'mobile'),
    longDesktop: time(200, 'desktop'),
    shortDesktop: time(10, 'desktop'),
  })

  // Every round holds the times of both steps, so one set of runs serves the figures for opening
  // and for keystrokes. Without a last argument, the mobile pair is compared.
  const compare = (
    name: string,
    step: 'open' | 'keystroke',
    goal: number,
    [ours, against] = [long, short],
  ) => ({
    name,
    ours: ours.map((round) => round[step]),
    against: against.map((round) => round[step]),
    goal,
  })
  return [
    compare('Open 200 rows / 10 rows', 'open', 3),
    compare('Keystroke in 200 rows / in 10', 'keystroke', 1.5),
    compare('Keystroke in 200 rows / in 10, desktop', 'keystroke', 1.5, [longDesktop, shortDesktop]),
  ]
}
