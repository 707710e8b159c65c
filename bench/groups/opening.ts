// Measures how long the most used pages need to show their first content, compared with a list of records.
// Also compares two ways to open a record or an add form: by a tap in the list, and by the URL. The tap must
// be at least twice as fast.
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { list, openListAtRest, recordViews, tapOpen, type RecordView } from '../recordScreens'
import { usualPages } from '../usualPages'

export default async function measureOpening(device: Device, rounds: number): Promise<Figure[]> {
  const byAddress =
    ({ url, content }: { url: string; content: string }) =>
    () =>
      device.inFreshPage(SLOWDOWN, (page) => timeToContent(page, content, () => page.goto(url)))

  const byTap = (view: RecordView) => () =>
    device.inFreshPage(SLOWDOWN, (page) =>
      timeToContent(page, view.content, async () => {
        await openListAtRest(page)
        await tapOpen(page, view)
      }),
    )

  const figures: Figure[] = []
  for (const page of usualPages) {
    const { rows, address } = await takeTurns(rounds, { rows: byAddress(list), address: byAddress(page) })
    figures.push({
      name: `${page.name} by address / first records of a list`,
      ours: address,
      against: rows,
      goal: page.goal,
    })
  }
  for (const view of recordViews) {
    const { address, tap } = await takeTurns(rounds, { address: byAddress(view), tap: byTap(view) })
    figures.push({
      name: `${view.name} by the first tap / by address`,
      ours: tap,
      against: address,
      goal: 0.5,
    })
  }
  return figures
}
