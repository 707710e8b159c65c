import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { list, openListAtRest, recordViews, tapOpen, type RecordView } from '../recordScreens'

export default async function measureOpening(device: Device, rounds: number): Promise<Figure[]> {
  const byAddress =
    ({ url, content }: typeof list) =>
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
  for (const view of recordViews) {
    const { rows, address, tap } = await takeTurns(rounds, {
      rows: byAddress(list),
      address: byAddress(view),
      tap: byTap(view),
    })
    figures.push(
      { name: `${view.name} by address / first records of a list`, ours: address, against: rows, goal: 2 },
      { name: `${view.name} by the first tap / by address`, ours: tap, against: address, goal: 0.5 },
    )
  }
  return figures
}
