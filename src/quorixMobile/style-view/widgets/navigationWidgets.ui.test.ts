import { item } from '@simulator/styleGallery/design'
import { prepareMainModule } from '@testing/mainModule'
import { eventually, screenText, see, tap } from '@testing/screen'
import { widgetElementOf, openStylePage } from '@testing/stylePage'
import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { settings } from '@/common/settings'

const link = { type: '2', staticUrl: 'https://a.test' }

function scroller() {
  const area = document.querySelector('.wqsp-style-mobile')?.parentElement as HTMLElement
  area.style.overflowY = 'auto'
  return area
}

test('a tap on an application starts the action that is chosen in its settings', async () => {
  const applicationList = [
    { componentName: '识别', applicationType: '2', showpopover: '1', ...link },
    { componentName: '甲码', showpopover: '1', popoverImage: 'first', ...link },
    { componentName: '乙码', showpopover: '1', popoverImage: 'second' },
    { componentName: '官网', componentDesc: '说明', ...link },
  ]
  const page = await openStylePage([
    item('application_list', 'apps', { applicationList, applicationStyle: '2' }),
  ])
  const pictures = () => [...document.querySelectorAll('img')].map(({ src }) => src.split('/').at(-1))
  await tap('识别')
  expect(page.shell.sent('ocr')).toEqual([
    { type: 'ocr', optType: 'sfz', templateId: settings.ocrTemplateId },
  ])
  await tap('甲码')
  await tap('乙码')
  await eventually(() => expect(pictures()).toEqual(['second']))
  await tap('关闭')
  await tap('官网')
  expect(pictures()).toEqual([])
  expect(page.callbacks).toEqual([['toOutUrl', { url: link.staticUrl, params: {} }]])
  expect(screenText()).not.toContain('说明')
})

test.each([
  ['1', [false, true, true, false]],
  ['0', [false, false, false, false]],
])(
  'only a fixed navigation bar becomes smaller when the user scrolls (fixedTop "%s"): %j',
  async (fixedTop, expected) => {
    await openStylePage([item('navigation', 'bar', { fixedTop, navHeight: 120, fixedHeight: 50 })])
    const seen = []
    for (const offset of [69, 70, 30, 0]) {
      scroller().scrollTop = offset
      scroller().dispatchEvent(new Event('scroll'))
      await nextTick()
      seen.push(Boolean(document.querySelector('.wq-navigation__compact')))
    }
    expect(seen).toEqual(expected)
  },
)

test('the navigation bar stays compact if the page is reloaded after the user has scrolled down', async () => {
  const { view } = await openStylePage([
    item('navigation', 'bar', { fixedTop: '1', navHeight: 120, fixedHeight: 50 }),
  ])
  scroller().scrollTop = 300
  await view._initForm()
  await eventually(() => expect(document.querySelector('.wq-navigation__compact')).not.toBeNull())
})

test('in the navigation bar, only entries with a link react to taps', async () => {
  const navList = [
    { navName: '应用', type: '1', applicationList: [{ componentId: 'a' }] },
    { navName: '网址', ...link, type: '9' },
    { navName: '空', ...link, type: '1', applicationList: '' },
  ]
  const { callbacks } = await openStylePage([item('navigation', 'bar', { navList, jumpType: '3' })])
  for (const { navName } of navList) await tap(navName)
  expect(callbacks).toEqual([
    ['toSysApp', { jumpType: '3', appData: { componentId: 'a' } }],
    ['toOutUrl', { jumpType: '3', url: link.staticUrl }],
  ])
})

test.each([
  ['nav-news', '首页>校园生活>校园新闻', 1],
  [undefined, '自定', 0],
])(
  'the breadcrumbs show the path to the current page: %s, "%s"',
  async (currentNavigationId, shown, requests) => {
    const crumbs = item('breadcrumb', 'crumbs', {
      breadDataType: '2',
      indexFlag: '1',
      breadList: [{ name: '自定' }],
    })
    const { backend } = await openStylePage([crumbs], { config: { initParams: { currentNavigationId } } })
    await eventually(() => expect(widgetElementOf('crumbs')?.textContent).toBe(shown))
    expect(backend.requestsTo('/crumb/')).toHaveLength(requests)
  },
)

const menu = () =>
  item('menu', 'menu', {
    navigationType: '1',
    navigationId: 'nav-school',
    depth: 4,
    navList: [{ navName: '自定' }],
  })

test('the navigation menu shows only its first three levels', async () => {
  const { callbacks } = await openStylePage([menu()])
  await tap('菜单')
  await tap('展开校园生活')
  await tap('展开学生社团')
  await tap('科技类')
  expect(callbacks).toMatchObject([['toSysApp', { appData: { componentId: 'style-school-news' } }]])
  expect(document.querySelector('[aria-label=展开科技类], [aria-label=展开招生咨询]')).toBeNull()
  await tap('收起校园生活')
  expect(screenText()).not.toContain('科技类')
})

test('a navigation menu that failed to load is loaded again when the user opens it', async () => {
  const page = prepareMainModule()
  page.backend.failNext('queryNavigationTree', 'dropped')
  await openStylePage([menu()], { page })
  await see('稍后重试')
  await tap('菜单')
  await see('校园生活')
  await tap('菜单')
  await tap('菜单')
  await see('校园生活')
  expect(page.backend.requestsTo('queryNavigationTree')).toHaveLength(2)
})

test('the page cannot scroll while a menu is open', async () => {
  const page = prepareMainModule()
  page.backend.failNext('queryNavigationTree', 'dropped', { times: 4 })
  const { shell } = await openStylePage([menu()], { page })
  const area = scroller()
  area.scrollTop = 300
  await tap('菜单')
  await see('自定')
  const isLocked = () => area.classList.contains('van-overflow-hidden')
  expect([area.scrollTop, isLocked()]).toEqual([0, true])
  shell.pressBack()
  await eventually(() => expect(isLocked()).toBe(false))
})
