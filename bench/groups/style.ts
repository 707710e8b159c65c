// Tests style pages: pages that administrators build from widgets. Counts the components that are rendered
// again after a response, the widgets whose code is loaded, and the round trips before the content appears.
import { item, recordsOptions } from '@simulator/styleGallery/design'
import {
  datedList,
  pagedSourceOptions,
  listTitleOptions,
  listCard,
  dataFieldSource,
} from '@simulator/styleGallery/sourceLists'
import type { Page } from 'playwright-core'
import type { ComponentInternalInstance, VNode } from 'vue'
import type { StyleDefinition } from '@/quorixMobile/style-view/core/types'
import widgetRegistry from '@/quorixMobile/style-view/widgets/registry.ts?raw'
import type { Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'
import { isQuestion, wavesUntil } from '../waves'

/**
 * The first part of each widget's file name. If the page loads such a file, it has loaded the code of this
 * widget. The most common widgets have no file of their own.
 */
const widgetFiles = Array.from(widgetRegistry.matchAll(/(\w+)\.vue'/g), ([, name]) => `/${name}-`)

/**
 * Creates a page with many lists. The first list has its own data source, and a button that filters this
 * source. All other lists use another data source, so the button must not render them again.
 */
const manyLists = (count: number): StyleDefinition => ({
  list: [
    listCard('one', listTitleOptions('筛选的列表', '筛选', 'filter')),
    ...Array.from({ length: count - 1 }, (_, index) => datedList(`other${index}`, 'others')),
  ],
  config: {
    dataSource: ['one', 'others'].map((key) =>
      dataFieldSource(key, 'activities', pagedSourceOptions(1, 'talk')),
    ),
    eventScript: [{ key: 'filter', func: "this.filterSource('one', { kind: 'outing' })" }],
  },
})

const records = (model: string, menuId: string, route: string) =>
  item('portal_list', model, {
    ...recordsOptions(menuId, route, 3),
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

const STYLE_PAGE = pageUrl('quorixMobile', '/style/page/bench')
const SECOND_FED_LIST = ':nth-match(.portal-news-list:has-text("培训"), 2)'

async function answerWith(page: Page, definition: StyleDefinition) {
  const json = { status: 200, data: { h5StyleStr: JSON.stringify(definition) } }
  await page.route('**/getIndexH5StyleById/*', (route) =>
    route.fulfill({ json, headers: { 'Access-Control-Allow-Origin': '*' } }),
  )
}

/**
 * Runs in the page. Filters the first list, and returns how many components were rendered again. Vue replaces
 * the `subTree` of a component each time it renders the component.
 */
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

export default async function measureStylePages(device: Device): Promise<Figure[]> {
  const redraws = (count: number) =>
    device.inFreshPage(1, async (page) => {
      await answerWith(page, manyLists(count))
      await page.goto(STYLE_PAGE)
      await page.locator(SECOND_FED_LIST).waitFor()
      return page.evaluate(countRedraws)
    })

  const { trips, widgets } = await device.inFreshPage(1, async (page) => {
    const fetched: string[] = []
    page.on('request', (request) => fetched.push(request.url()))
    await answerWith(page, mixed)
    const content = `#app:has(${SECOND_FED_LIST}):has-text("有限公司")`
    const trips = await wavesUntil(page, isQuestion, STYLE_PAGE, content)
    const widgets = widgetFiles.filter((file) => fetched.some((url) => url.includes(file)))
    return { trips: trips.length, widgets: widgets.length }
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
