// What pages rely on in the shell. Any page of the main module carries these calls.
import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import type { ShellChannel, ShellRequests } from '@/common/bridge/protocol'
import { see, tap, test } from './driver/journey'

declare const NativeShellBridge: ShellChannel
/** What the shell has said to the page so far. */
declare const heard: unknown[]

const ANY_PAGE = '/quorixMobile/404'
const nextPage = { tokenFlag: '1', localKey: 'quorixMobile', localUrl: 'index.html#/networkError' } as const

async function listenIn(page: Frame) {
  await see(page, '返回')
  await page.evaluate(() => {
    Object.assign(window, { heard: [] })
    NativeShellBridge.registerHandler('refreshH5Method', () => heard.push('refresh'))
  })
  return {
    heard: () => page.evaluate(() => heard),
    call: <Name extends keyof ShellRequests>(name: Name, payload: ShellRequests[Name]) =>
      page.evaluate((text) => {
        const call = JSON.parse(text) as { name: Name; payload: ShellRequests[Name] }
        NativeShellBridge.callHandler(call.name, call.payload, (answer) => heard.push(answer))
      }, JSON.stringify({ name, payload })),
  }
}

const accentOf = (page: Frame) =>
  page.evaluate(() => document.documentElement.style.getPropertyValue('--wq-common-color'))

test('a page wears the theme that the side panel names', async ({ phone }) => {
  await phone.screen.setViewportSize({ width: 1440, height: 900 })
  const blue = await phone.launch('页面不存在')
  await expect.poll(() => accentOf(blue)).toBe('#007AFF')

  await phone.screen.getByLabel('Theme').selectOption('red')
  const red = await phone.top()
  await expect.poll(() => accentOf(red)).toBe('#D61D22')

  await tap(red, '返回')
  await expect.poll(phone.depth).toBe(0)
})

test('a second web view hands its result to the first, which is asked to refresh', async ({ phone }) => {
  const first = await listenIn(await phone.open(ANY_PAGE))

  await first.call('gonextcontain', JSON.stringify(nextPage))
  await (await listenIn(await phone.top('/networkError'))).call('back', { refresh: '1' })
  await expect.poll(first.heard).toEqual(['{"refresh":"1"}', 'refresh'])

  const query = { localKey: 'quorixMobile', id: '7' }
  await first.call('myNativeCustomKey', { type: 'nativeJump', path: nextPage.localUrl, query })
  await (await listenIn(await phone.top('id=7'))).call('back', { data: { organId: 'a' } })
  await expect.poll(async () => (await first.heard()).slice(2)).toEqual(['{"organId":"a"}', 'refresh'])

  await first.call('gonextcontain', nextPage)
  await (await listenIn(await phone.top('/networkError'))).call('back', { toRoot: '1' })
  await expect.poll(phone.depth).toBe(0)
})

test('each web view has a tab storage and a history of its own', async ({ phone }) => {
  const goTo = (page: Frame, hash: string) => page.evaluate((url) => history.pushState({}, '', url), hash)
  const draftOf = (page: Frame) => page.evaluate(() => sessionStorage.getItem('draft'))

  const first = await phone.open(ANY_PAGE)
  await see(first, '404')
  await first.evaluate(() => sessionStorage.setItem('draft', 'kept'))
  await goTo(first, '#/networkError')

  const second = await phone.open(ANY_PAGE)
  await see(second, '404')
  expect(await draftOf(second)).toBeNull()
  await goTo(second, '#/networkError')
  await tap(second, '返回')
  await expect.poll(phone.depth).toBe(1)

  await phone.pressBack()
  await phone.top('#/404')
  expect(await draftOf(first)).toBe('kept')
  await phone.pressBack()
  expect(await draftOf(await phone.open(ANY_PAGE))).toBeNull()
})

test('the native pickers answer what was chosen, and nothing when they are left', async ({ phone }) => {
  const page = await listenIn(await phone.open(ANY_PAGE))

  await page.call('openDatePicker', { type: '1', title: '开始时间' })
  await tap(phone.screen, '取消')
  await page.call('jumpOrganization', { selectList: ['identity-liqiang'], singleFlag: '1' })
  await tap(phone.screen, '张敏')
  await tap(phone.screen, '确定')
  await page.call('openDatePicker', { type: '1', title: '开始时间' })
  await see(phone.screen, '开始时间')
  await tap(phone.screen, '确定')

  await expect.poll(page.heard).toHaveLength(2)
  const [people, date] = (await page.heard()) as [string, string]
  expect(JSON.parse(people)).toMatchObject([{ id: 'identity-zhangmin', name: '张敏' }])
  expect(date).toMatch(/^\d{4}-\d\d-\d\d$/)
})

test('the keyboard shrinks the page on both kinds of phone, and the back button hides it', async ({
  phone,
}) => {
  for (const deviceType of ['android', 'ios'] as const) {
    await phone.set({ deviceType, hasSoftKeyboard: true })
    const page = await phone.open(ANY_PAGE)
    await see(page, '404')
    const height = () => page.locator('.app-root').evaluate((root) => root.clientHeight)

    await page.evaluate(() => document.body.prepend(document.createElement('input')))
    await page.locator('input').focus()
    await expect.poll(height).toBe(844 - 290)
    await phone.pressBack()
    await expect.poll(height).toBe(844)
    await phone.pressBack()
  }
})

test('a page in a tab of its own has the same shell, and can open a shared link', async ({ tab, site }) => {
  await tab.goto(`${site.url}/quorixMobile/index.html#/404`)
  await expect.poll(() => accentOf(tab.mainFrame())).toBe('#007AFF')

  const page = await listenIn(tab.mainFrame())
  await page.call('goToNativePage', { type: '3', params: { shareType: '1', lu: '%2FnetworkError' } })
  const overlay = tab.frameLocator('iframe')
  await overlay.getByText('打开链接').click()
  await overlay.frameLocator('iframe').getByText('网络连接错误').waitFor()
})
