// Tests the sweep itself, because a sweep that finds nothing would also pass. In each test, a working screen
// is broken in a different way, and the sweep must find the fault.
import type { LauncherEntry } from '@simulator/phone/home/launcher'
import type { Browser } from 'playwright-core'
import { describe, inject } from 'vitest'
import { test } from '../driver/journey'
import { inspect } from './inspect'
import { sharePhones, visitEntry, type Visit } from './visit'

/**
 * `inspect` derives the failing state from the length of the name. 空列表 has three characters, and 3
 * % 2 is 1, so the cases below expect "gateways down" and not "refusing".
 */
const sound: LauncherEntry = {
  name: '空列表',
  icon: 'comment-o',
  path: '/quorixMobile/nativeload/application/list/index/menu-delivery',
}

/**
 * The markup ends up inside a single-quoted string of the script, so it must not contain single
 * quotes or line breaks.
 */
const show = (markup: string) => `document.body.insertAdjacentHTML('beforeend', '${markup}')`
/**
 * A fixed box is outside the normal flow, so it moves nothing else on the page. `style` can make
 * it scroll: with `overflow-y: auto`, browsers also compute `overflow-x` as `auto`, so
 * `findOverflow` sees an area that slides.
 */
const over = (markup: string, style = '') =>
  show(`<div style="position: fixed; top: 100px; left: 0; width: 100%; ${style}">${markup}</div>`)
/**
 * A style rule also hides elements that the page adds later, such as a toast.
 */
const hide = (selector: string) => show(`<style>${selector} { display: none !important }</style>`)
/**
 * The `catch` turns a dropped connection into a normal result. A `then` after it therefore runs
 * whether the gateways work or fail, and the failed request itself is not an uncaught error.
 */
const ask = (path: string) => `fetch(appSettings.registryUrl + '${path}').catch(() => {})`

/** Runs the sweep on a single entry. `script` runs in every page that the phone opens. */
const sweep = (browser: Browser, script: string, changes?: Partial<LauncherEntry>) => {
  const entry = { ...sound, ...changes }
  return visitEntry({ browser, folders: inject('siteFolders') }, entry, async (visit) => {
    // Must be registered before `inspect` opens the page, because init scripts only affect
    // documents that load later. They run before the document has a body, hence the wait for
    // `DOMContentLoaded`.
    await visit.phone.screen.addInitScript(`addEventListener('DOMContentLoaded', () => { ${script} })`)
    return inspect(visit, entry)
  })
}

/**
 * Each case has a name, the scripts that break the screen, and the expected findings. Faults that do not hide
 * each other are in the same case.
 */
const cases: [name: string, scripts: string[], expected: RegExp[]][] = [
  [
    'uncaught errors and requests without a response',
    [
      `${ask('/nobody/home')}.then(() => null.late)`,
      show('<img src="/lost.png">'),
      `console.error(new Error('printed by Vue'))`,
      `console.error('TypeError: logged with its route\\n/quorixMobile/#/about\\nTypeError\\n    at page.js:1')`,
    ],
    [
      /^uncaught, gateways up: .*late/,
      /^uncaught, gateways down: .*late/,
      /^uncaught, gateways up: .*printed by Vue/,
      /^uncaught, gateways up: .*logged with its route/,
      /^unanswered, gateways up: .*GET \/nobody\/home/,
      /^unanswered, gateways up: .*lost\.png/,
    ],
  ],
  [
    'raw values such as "undefined" in texts and fields',
    [over('<p>共undefined条</p><p>NaN元</p><input value="[object Object]">')],
    [/^rawValue.*共undefined条/, /^rawValue.*NaN元/, /^rawValue.*\[object Object]/],
  ],
  [
    'a page or a text that is too wide for the screen',
    [
      over('<p style="width: 340px">宽</p>', 'height: 400px; overflow-y: auto'),
      over('<p style="margin-left: 300px; white-space: nowrap">很长的名称</p>', 'overflow: hidden'),
    ],
    [/^overflow.*slides sideways by 20 px/, /^overflow.*cut off: "很长的名称"/],
  ],
  [
    'a text with too little contrast, or a button without a name',
    [over('<p style="color: #a0a0a0; background: #fff">浅色</p><button type="button"></button>')],
    [/^barrier, gateways up: color-contrast in .*浅色/, /^barrier, gateways up: button-name/],
  ],
  [
    'a page that cannot be left',
    [
      hide('.status-view, .van-toast, .retry-line, [aria-label="返回"]'),
      over('网络学院'),
      `parent.postMessage({ kind: 'history', canGoBack: true }, '*')`,
      `history.back = () => {}`,
    ],
    [/^silent, gateways down/, /^noBackButton, gateways down/, /^trapped, gateways down/],
  ],
  [
    'a spinner that never disappears',
    [over('<p class="van-loading">加载中...</p>')],
    [/^restless.*a spinner/],
  ],
  [
    'typed text that is lost when the user goes back',
    [over('<input type="search" placeholder="客户"><input placeholder="名称">')],
    [/^lostInput, gateways up: .*"名称"/],
  ],
  [
    'a back arrow that does nothing',
    [
      `addEventListener('click', (tap) => tap.target.closest('[aria-label="返回"]') && tap.stopPropagation(), true)`,
    ],
    [/^noBackButton, gateways up: its arrow/],
  ],
  ['a page that shows nothing', [hide('body > *')], [/^blank, gateways up: shows nothing/]],
]

describe.concurrent('the automatic check of all pages', { timeout: 180_000 }, () => {
  for (const [name, scripts, expected] of cases) {
    test(`finds the fault on a broken page: ${name}`, async ({ browser, expect }) => {
      // All scripts of a case run in the same listener, so one that throws immediately would keep
      // the later ones from running.
      const findings = await sweep(browser, scripts.join(';'))
      // Other findings are allowed, because a broken screen can fail further checks as well. Only
      // a missing one fails the test.
      for (const finding of expected) expect(findings).toContainEqual(expect.stringMatching(finding))
    })
  }

  test('finds a page that reports a server error as a network error', async ({ browser, expect }) => {
    // Refusing gateways answer this path with 500, working ones with 404. So the text is missing
    // from the later visit with working gateways, and `inspect` counts it as a message about the
    // failure.
    const blame = `fetch(appSettings.registryUrl + '/nobody/home').then((answer) => answer.json())
      .then(({ status }) => { if (status === 500) ${over('请检查你的手机是否联网')} })`
    // The working gateways record the path as unanswered. Without this exception, the exact
    // comparison below would get a second line.
    const differs = { unanswered: 'It asks on purpose.' }
    // The length of the name decides how the gateways fail for an entry. With this name, they reject all
    // requests.
    expect(await sweep(browser, blame, { name: '订单', differs })).toEqual([
      'falseCause, gateways refusing: was refused, and says "请检查你的手机是否联网"',
    ])
  })

  test('finds a page whose content moves while it is loading', async ({ browser, expect }) => {
    const pushDown = `document.body.insertAdjacentHTML('afterbegin', '<p style="height: 300px"></p>')`
    // The 300 ms let the content appear first, because the browser only counts shifts of content
    // that was already displayed.
    const onceShown = `const look = setInterval(() => {
      if (!document.querySelector('main')) return
      clearInterval(look)
      setTimeout(() => { ${pushDown} }, 300)
    }, 20)`
    // `inspect` only measures jumps for entries with `isMainRoad`.
    const findings = await sweep(browser, onceShown, { isMainRoad: true })
    expect(findings).toContainEqual(expect.stringMatching(/^jumps, gateways up: shifts by 0.*late answers/))
    expect(findings).toContainEqual(expect.stringMatching(/^jumps, gateways up: shifts by 0.*prompt answers/))
  })

  test("clears a page's stored data before it opens the next page", async ({ browser, expect }) => {
    const phones = sharePhones({ browser, folders: inject('siteFolders') })
    async function look(visit: Visit) {
      await visit.open('up')
      const ofPage = await visit.inPage((page) =>
        page.evaluate(() => [document.cookie, sessionStorage.getItem('draft')]),
      )
      return { phone: visit.phone, found: [ofPage, await visit.phone.stored(), await visit.phone.depth()] }
    }

    const first = await phones.visitEntry(sound, async (visit) => {
      // Looks before anything is stored, so that `first.found` describes a phone without this
      // data.
      const seen = await look(visit)
      await visit.inPage((page) =>
        page.evaluate(() => {
          document.cookie = 'draft=typed; path=/'
          sessionStorage.setItem('draft', 'typed')
        }),
      )
      await visit.phone.store('draft', 'typed')
      await visit.phone.signInAs('identity-liqiang')
      return seen
    })
    const second = await phones.visitEntry(sound, look)
    // Closes the phones before the assertions, so that a failed assertion does not leave them
    // open.
    await phones.close()

    // On a different phone, the data would be missing anyway, and the next comparison would prove
    // nothing.
    expect(second.phone).toBe(first.phone)
    expect(second.found).toEqual(first.found)
  })

  test('finds a link on the home screen that leads to no page', async ({ browser, expect }) => {
    const findings = await sweep(browser, '', { path: '/quorixMobile/no/such/route' })
    expect(findings).toContain('blank, gateways up: shows the not-found page')
  })

  test('accepts a page that shows an error message and then closes', async ({ browser, expect }) => {
    // The text contains 失败, which `inspect` accepts as telling of the failure. `inspect` also
    // collects toasts separately, so the text can still count when the page has already closed.
    const tellAndClose = `${show('<p class="van-toast">加载失败</p>')};
      setTimeout(() => parent.postMessage({ kind: 'backKey' }, '*'), 600)`
    // `fetch` rejects when the connection is dropped, but not for an error response, so the page
    // stays open while the gateways work.
    const script = `fetch(appSettings.registryUrl + '/').catch(() => { ${tellAndClose} })`
    const changes = { path: '/about/', hasNativeBar: true, differs: { unanswered: 'It asks on purpose.' } }
    expect(await sweep(browser, script, changes)).toEqual([])
  })

  test('ignores only those faults that are explicitly allowed', async ({ browser, expect }) => {
    const tellUser = `NativeShellBridge.callHandler('userInfo', '', (info) => {
      document.body.append('undefined ' + JSON.parse(info).loginInfo.identityId)
    })`
    const findings = await sweep(browser, `${ask('/nobody/home')}; ${tellUser}`, {
      signedInAs: 'identity-liqiang',
      differs: { unanswered: 'It asks on purpose.' },
    })
    // `differs` removes the request to `/nobody/home`, but the raw values are still reported. The
    // order matters: `inspect` lists the working state first, although it visits the page with
    // failing gateways before that.
    expect(findings).toEqual([
      'rawValue, gateways up: shows "undefined identity-liqiang"',
      'rawValue, gateways down: shows "undefined identity-liqiang"',
    ])
  })
})
