// Counts, not times: what one answer redraws, whose code a page fetches, and how many round trips its content takes.
import { item, someRecords } from '@simulator/styleGallery/design'
import { datedList, firstOf, heading, listCard, pageSource } from '@simulator/styleGallery/sourceLists'
import type { Page } from 'playwright-core'
import type { ComponentInternalInstance, VNode } from 'vue'
import type { StyleDefinition } from '@/quorixMobile/style-view/core/types'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'

/** Long enough for requests that leave side by side to be all on their way before the first answer. */
const LATENCY_MS = 500

const entries = import.meta.glob<string>('../../src/quorixMobile/style-view/widgets/*/entry.ts', {
  eager: true,
  query: '?raw',
  import: 'default',
})

/** The file of a rarer widget is named after its view. Those that most pages show come with the page. */
const widgetFiles = Object.values(entries).map((text) => `/${/(\w+)\.vue/.exec(text)?.[1]}-`)

/** One list is fed by the source that its button filters, all others by a second one. */
const manyLists = (count: number): StyleDefinition => ({
  list: [
    listCard('one', heading('筛选的列表', '筛选', 'filter')),
    ...Array.from({ length: count - 1 }, (_, index) => datedList(`other${index}`, 'others')),
  ],
  config: {
    dataSource: ['one', 'others'].map((key) => pageSource(key, 'activities', firstOf(1, 'talk'))),
    eventScript: [{ key: 'filter', func: "this.filterSource('one', { kind: 'outing' })" }],
  },
})

const records = (model: string, menuId: string, route: string) =>
  item('portal_list', model, {
    ...someRecords(menuId, route, 3),
    listStyleType: '1',
    fieldB: { type: '1', model: 'input_name' },
  })

const mixed: StyleDefinition = {
  ...manyLists(2),
  list: [
    records('customers', 'menu-customer', 'customer'),
    records('visits', 'menu-visit', 'visit'),
    ...(manyLists(2).list ?? []),
  ],
}

async function open(page: Page, definition: StyleDefinition) {
  const json = { status: 200, data: { h5StyleStr: JSON.stringify(definition) } }
  await page.route('**/getIndexH5StyleById/*', (route) =>
    route.fulfill({ json, headers: { 'Access-Control-Allow-Origin': '*' } }),
  )
  await page.goto(pageUrl('quorixMobile', '/style/page/bench'))
  await page.waitForFunction(
    () =>
      [...document.querySelectorAll('.portal-news-list')].filter((list) => list.textContent.includes('培训'))
        .length > 1,
  )
}

/** Runs in the page. A component that has been drawn again has another tree. */
async function countRedraws() {
  function instancesIn(node: VNode): ComponentInternalInstance[] {
    if (node.component) return [node.component, ...instancesIn(node.component.subTree)]
    return Array.isArray(node.children) ? (node.children as VNode[]).flatMap(instancesIn) : []
  }
  const root = Reflect.get(document.querySelector('#app') as Element, '_vnode') as VNode
  const before = instancesIn(root).map((instance) => ({ instance, tree: instance.subTree }))
  document.querySelector<HTMLElement>('.more-button')?.click()
  while (!document.body.textContent.includes('健步走')) await new Promise(requestAnimationFrame)
  return before.filter(({ instance, tree }) => instance.subTree !== tree).length
}

/** Runs in the page, before its code. A request's trip is one after the last that had ended when it left. */
function watchTrips(latency: number) {
  const plainFetch = window.fetch.bind(window)
  window.endedTrips = 0
  window.fetch = async (input, init) => {
    const trip = window.endedTrips + 1
    const response = await plainFetch(input, init)
    await new Promise((resolve) => setTimeout(resolve, latency))
    window.endedTrips = Math.max(window.endedTrips, trip)
    return response
  }
}

export default async function measureStylePages(device: Device): Promise<Figure[]> {
  const redraws = (count: number) =>
    device.inFreshPage(1, async (page) => {
      await open(page, manyLists(count))
      return page.evaluate(countRedraws)
    })

  const { trips, widgets } = await device.inFreshPage(1, async (page) => {
    const fetched: string[] = []
    page.on('request', (request) => fetched.push(request.url()))
    await page.addInitScript(watchTrips, LATENCY_MS)
    await open(page, mixed)
    await page.getByText('有限公司').first().waitFor()
    const widgets = widgetFiles.filter((file) => fetched.some((url) => url.includes(file)))
    return { trips: await page.evaluate(() => window.endedTrips), widgets: widgets.length }
  })

  return [
    {
      name: 'Components redrawn by one answer, of 60 widgets / of 6',
      ours: [await redraws(60)],
      against: [await redraws(6)],
      goal: 1,
    },
    {
      name: 'Rarer widget types fetched, none of which is shown / none',
      ours: [widgets],
      against: [0],
      goal: 1,
    },
    { name: "Round trips to a style page's content / two", ours: [trips], against: [2], goal: 1 },
  ]
}

declare global {
  interface Window {
    endedTrips: number
  }
}
