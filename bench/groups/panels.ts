// Checks how the panels below a record are loaded, for example its list of reports. All panels should be
// requested at the same time. Panels that have nothing to show should load no code.
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'
import { isQuestion, isScript, watchRest, wavesUntil } from '../waves'

const detailOf = (id: string) => pageUrl('quorixMobile', `/nativeload/businessdetails/customer/${id}`)

/** The round trips that are needed before the form is displayed: for the record, its menu and its buttons. */
const TRIPS_TO_FORM = 3
/**
 * The number of requests that load the panels below a customer: eleven lists, the related records, and the
 * history of the approval steps.
 */
const LISTS = 13

/**
 * The panel that appears last on each page, and how many loading steps are accepted before it appears.
 * `roundTrips` only counts the steps with requests to the server. `turns` also counts the steps that load
 * scripts.
 */
const lastPanels = [
  { page: 'Detail', url: detailOf('customer-1'), content: '.add-work button', roundTrips: 6, turns: 13 },
  {
    page: 'Add form',
    url: pageUrl('quorixMobile', '/nativeload/businessAdd/menu-customer/2'),
    content: '.add-work button',
    roundTrips: 4,
    turns: 9,
  },
  {
    page: 'Task',
    url: pageUrl('quorixMobile', '/task/taskDetail?taskId=task-fair'),
    content: '.task-report',
    roundTrips: 1,
    turns: 6,
  },
]

/** Matches the script of a single panel. The build names this file after the panel's component. */
const PANEL_FILE = /\/(Chat|Task|Apply|Notice|Send|Report|Summary|Evaluate|Share|Remind|Publish)List-/

async function measureLastPanels(device: Device): Promise<Figure[]> {
  const figures: Figure[] = []
  for (const { page: name, url, content, roundTrips, turns } of lastPanels) {
    const lengthOf = (isHeld: typeof isQuestion) =>
      device.inFreshPage(1, async (page) => (await wavesUntil(page, isHeld, url, content)).length)
    const trips = await lengthOf(isQuestion)
    const all = await lengthOf((request) => isQuestion(request) || isScript(request))
    figures.push(
      {
        name: `${name}: round trips to the last panel / at most`,
        ours: [trips],
        against: [roundTrips],
        goal: 1,
      },
      { name: `${name}: the same with the code between / at most`, ours: [all], against: [turns], goal: 1 },
    )
  }
  return figures
}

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
    ...(await measureLastPanels(device)),
  ]
}
