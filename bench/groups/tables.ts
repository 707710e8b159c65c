import { pageUrl } from '../buildPages'
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import type {} from '../forms/main'

export const ownPages = ['forms']

export default async function measureTables(device: Device, rounds: number): Promise<Figure[]> {
  const time = (rowCount: number) => () =>
    device.inFreshPage(1, async (page) => {
      await page.goto(pageUrl('forms'))
      await page.waitForFunction(() => 'timeTable' in window)
      return page.evaluate((count) => window.timeTable(count), rowCount)
    })
  const { long, short } = await takeTurns(rounds, { long: time(200), short: time(10) })

  const compare = (name: string, step: 'open' | 'keystroke', goal: number) => ({
    name,
    ours: long.map((round) => round[step]),
    against: short.map((round) => round[step]),
    goal,
  })
  return [
    compare('Open 200 rows / 10 rows', 'open', 3),
    compare('Keystroke in 200 rows / in 10', 'keystroke', 1.5),
  ]
}
