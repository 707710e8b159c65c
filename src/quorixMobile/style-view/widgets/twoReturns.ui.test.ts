import { postFeed } from '@simulator/data/stylePages/feed/posts'
import { item } from '@simulator/styleGallery/design'
import { eventually, screenText, see, tap } from '@testing/screen'
import { openStylePage } from '@testing/stylePage'
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'

const OLD = '旧的名称'

/**
 * Delays the next response for a path until the returned function is called. In this response, `name` is
 * replaced by an old name.
 */
function holdOldAnswer(path: string, name: string) {
  const send = globalThis.fetch
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  let isHeld = false
  vi.stubGlobal('fetch', async (url: string, init?: RequestInit) => {
    const response = await send(url, init)
    if (isHeld || !url.includes(path)) return response
    isHeld = true
    const text = await response.text()
    expect(text).toContain(name)
    await released
    return new Response(text.replaceAll(name, OLD), response)
  })
  return release
}

test.each([
  ['the shortcuts', item('personal_used', 'used'), 'getModuleEnterpriseList', '费用报销'],
  ['the units', item('personal_search', 'units'), 'getRecommendCompanyList', '明德中学'],
  [
    'the menu',
    item('menu', 'menu', { navigationType: '1', navigationId: 'nav-school', depth: 4 }),
    'queryNavigationTree',
    '校园生活',
  ],
  [
    'the breadcrumbs',
    item('breadcrumb', 'crumbs', { breadDataType: '2', indexFlag: '1' }),
    '/crumb/',
    '校园新闻',
  ],
  ['the cards’ child records', postFeed, '/erp/feedComment/', '收获很大，期待下一期。'],
])(
  'if a page is reloaded twice, the older response does not replace the newer one: %s',
  async (_, widget, path, name) => {
    const config = { initParams: { currentNavigationId: 'nav-news' } }
    const { view, backend } = await openStylePage([widget], { config })
    if (widget.type === 'menu') await tap('菜单')
    await see(name)

    const release = holdOldAnswer(path, name)
    async function comeBack() {
      const asked = backend.requestsTo(path).length
      await view.readAgain()
      await eventually(() => expect(backend.requestsTo(path).length).toBeGreaterThan(asked))
      // Requests that are sent at the same moment share one response, so the second return must come a moment
      // later.
      await new Promise((resolve) => setTimeout(resolve))
    }
    await comeBack()
    await comeBack()
    release()
    for (let step = 0; step < 5; step++) await flushPromises()
    expect(screenText()).not.toContain(OLD)
  },
)
