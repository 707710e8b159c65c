// Compares the company portal with the same page written by hand with Vant. Our portal is built from a
// description that an administrator has made on the server. Code and records are loaded before the
// measurement starts.
import type { Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'
import type { PortalContender } from '../portal/main'

export const ownPages = ['portal']

export default async function measurePortal(device: Device, rounds: number): Promise<Figure[]> {
  const time = (contender: PortalContender) => () =>
    device.inFreshPage(1, async (page) => {
      await page.goto(pageUrl('portal'))
      await page.waitForFunction(() => 'timePortal' in window)
      return page.evaluate((chosen) => window.timePortal(chosen), contender)
    })

  const { engine, byHand } = await takeTurns(rounds, { engine: time('engine'), byHand: time('byHand') })
  return [{ name: 'First frame of a portal / by hand', ours: engine, against: byHand, goal: 1.5 }]
}
