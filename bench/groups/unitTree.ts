// Measures two pages on which an administrator manages the departments of a company: expanding a department
// in a list with 2,000 members, and selecting one of 2,000 suggested departments. Both are compared with
// lists of 20.
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

/** Runs in the page. Returns the average time of a tap on a row, from the start of a frame to its end. */
async function timeTaps({ selector, state, taps }: { selector: string; state: string; taps: number }) {
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const row = () => document.querySelector(`.tree-rows ${selector}`) as HTMLElement
  let total = 0
  for (let count = 0; count < taps; count++) {
    const before = row().getAttribute(state)
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    row().click()
    await nextTask()
    total += performance.now() - start
    if (row().getAttribute(state) === before) throw new Error('The tap did not show.')
  }
  return total / taps
}

const numbered = <Item>(size: number, make: (index: number) => Item) =>
  Array.from({ length: size }, (_, index) => make(index))

const organ = { type: '1', id: 'organ', organName: '销售部' }
const members = (size: number, at: string) =>
  numbered(size, (index) => ({ type: '2', id: `${at}-${index}`, userName: `员工${index + 1}` }))
const template = (label: string, children: object[] = []) => ({
  id: label,
  label,
  organTemplateId: 'template',
  children,
})

interface Case {
  name: string
  path: string
  request: string
  /** Returns the response to the request, with this many rows. */
  answer: (size: number, url: string) => object[]
  row: { selector: string; state: string }
}

const cases: Case[] = [
  {
    name: 'Opening an organisation beside 2,000 members / 20',
    path: '/organManager',
    request: '**/getOrganAndUserByOrganId*',
    answer: (size, url) =>
      url.includes('organId=organ') ? members(5, 'below') : [organ, ...members(size, 'top')],
    row: { selector: '[aria-expanded]', state: 'aria-expanded' },
  },
  {
    name: 'Tick among 2,000 suggested organisations / 20',
    path: '/oneKeyAddOrgan',
    request: '**/getOrganTemplateList',
    answer: (size) => [
      template(
        '企业',
        numbered(size, (index) => template(`部门${index + 1}`)),
      ),
    ],
    row: { selector: '[aria-label=选择部门2]', state: 'aria-checked' },
  },
]

export default async function measureUnitTree(device: Device, rounds: number): Promise<Figure[]> {
  const figures: Figure[] = []
  for (const { name, path, request, answer, row } of cases) {
    const time = (size: number) => () =>
      device.inFreshPage(SLOWDOWN, async (page) => {
        await page.route(request, (route) =>
          route.fulfill({ json: { status: 200, data: answer(size, route.request().url()) } }),
        )
        await page.goto(pageUrl('enterprise', path))
        await page.locator(`.tree-rows ${row.selector}`).first().waitFor()
        // The first run is not counted, because the page still loads the row's children, and the browser is
        // still compiling the code.
        await page.evaluate(timeTaps, { ...row, taps: 24 })
        return page.evaluate(timeTaps, { ...row, taps: 24 })
      })
    const { large, small } = await takeTurns(rounds, { large: time(2000), small: time(20) })
    figures.push({ name, ours: large, against: small, goal: 1.5 })
  }
  return figures
}
