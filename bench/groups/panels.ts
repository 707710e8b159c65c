// Counts: how the lists under a record are asked for, and whose code a record without any of them fetches.
import { pageUrl } from '../buildPages'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { isQuestion, isScript, watchRest, wavesUntil } from '../waves'

const detailOf = (id: string) => pageUrl('quorixMobile', `/nativeload/businessdetails/customer/${id}`)

/** The record, its menu and its buttons come first. */
const TRIPS_TO_FORM = 3
/** Eleven lists, the related records and the flow trace. */
const LISTS = 13

/** A panel's file in the build is named after its view. */
const PANEL_FILE = /\/(Chat|Task|Apply|Notice|Send|Report|Summary|Evaluate|Share|Remind|Publish)List-/

export default async function measurePanels(device: Device): Promise<Figure[]> {
  const trips = await device.inFreshPage(1, (page) =>
    wavesUntil(page, isQuestion, detailOf('customer-1'), '[data-panel=comments]'),
  )

  const needless = await device.inFreshPage(1, async (page) => {
    const scripts: string[] = []
    page.on('request', (request) => isScript(request) && scripts.push(request.url()))
    const rest = watchRest(page)
    await page.goto(detailOf('customer-2'))
    await page.locator('.related-area').waitFor({ state: 'attached' })
    await rest()
    return scripts.filter((url) => PANEL_FILE.test(url)).length
  })

  return [
    { name: 'Round trips to the panels / four', ours: [trips.length], against: [TRIPS_TO_FORM + 1], goal: 1 },
    {
      name: 'Lists of a record / asked for in one wave',
      ours: [LISTS],
      against: [trips[TRIPS_TO_FORM] ?? 0],
      goal: 1,
    },
    { name: 'Scripts of panels with nothing to show / none', ours: [needless], against: [0], goal: 1 },
  ]
}
