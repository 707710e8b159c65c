// Tests what all pages of the main module have in common, with the list of records as an example.
import type { Frame, Page } from 'playwright-core'
import { expect } from 'vitest'
import type { ShellChannel } from '@/common/bridge/protocol'
import { see, seeNo, tap, tapTwiceInPage, test } from './driver/journey'
import type { Phone } from './driver/phone'

declare const NativeShellBridge: ShellChannel
declare const asked: string[]

const QUERY = '/business/es/query'

async function openList(phone: Phone) {
  const page = await phone.launch('客户')
  await see(page, '苏州澄湖')
  // The buttons appear last. Before that, the list still loads code and data, and these requests would get
  // the errors that a journey prepares for later ones.
  await page.getByLabel('新增或分享').waitFor()
  return page
}

async function search(page: Frame | Page, keyword: string) {
  const box = page.getByPlaceholder('请输入搜索关键词')
  await box.fill(keyword)
  await box.press('Enter')
}

test('the back button closes one popup at a time, and then the page', async ({ phone }) => {
  const page = await openList(phone)
  await tap(page, '筛选')
  await page.locator('.wq-field', { hasText: '跟进状态' }).click()
  await see(page, '确认')

  await phone.pressBack()
  await seeNo(page, '确认')
  await see(page, '重置')

  await phone.pressBack()
  await seeNo(page, '重置')
  expect(await phone.depth()).toBe(1)

  await phone.pressBack()
  expect(await phone.depth()).toBe(0)
})

test('a double tap opens or closes only one page', async ({ phone }) => {
  const page = await openList(phone)
  await page.getByText('苏州澄湖').first().dblclick({ delay: 30 })
  await page.locator('.popup-fullscreen .wq-field').first().waitFor()
  expect(await phone.sent('backManager')).toMatchObject([{ optType: 'add' }])
  await phone.pressBack()

  // In the native app, a closed page can still be tapped for a moment. The simulated shell would remove it
  // immediately, so the test replaces the shell.
  await page.evaluate(() => {
    Object.assign(window, { asked: [] })
    NativeShellBridge.callHandler = (name) => void asked.push(name)
  })
  await tapTwiceInPage(page.getByLabel('返回').first())
  expect(await page.evaluate(() => asked.filter((name) => name === 'back'))).toHaveLength(1)
})

test('an expired token is renewed without a message', async ({ phone, backend }) => {
  const page = await openList(phone)
  backend.expireTokens()
  await search(page, '珠海')
  // The full list also contains the record that is searched for. So the search has only finished when the
  // other records are gone.
  await seeNo(page, '苏州澄湖')
  await see(page, '珠海横湾')
  expect(await page.locator('.van-toast').count()).toBe(0)
  const [refused, repeated] = backend.requestsTo(QUERY).slice(-2)
  expect(repeated?.body).toEqual(refused?.body)
  expect(repeated?.headers.authorization).not.toBe(refused?.headers.authorization)

  backend.failNext(QUERY, 203, { times: 2 })
  await search(page, '大连')
  await see(page, '你已被登出请重新登录')
  await expect.poll(phone.depth, { timeout: 5000 }).toBe(0)
  expect(await phone.sent('back')).toEqual([{ refresh: '1' }])
})

test('the user is told to sign in again if the server rejects the token', async ({ tab, site, backend }) => {
  backend.failNext(QUERY, 203, { times: 2 })
  await tab.goto(`${site.url}/quorixMobile/index.html#/nativeload/application/list/index/menu-customer`)
  await see(tab, '你已被登出请重新登录')
  await tab.frameLocator('iframe').getByText('页面已关闭').waitFor()
})

test('a message says why a request has failed', async ({ phone, backend }) => {
  const page = await openList(phone)

  await phone.set({ isOnline: false })
  await search(page, '大连')
  await see(page, '您当前网络状态不佳，请稍后重试')
  await phone.set({ isOnline: true })
  // When the phone is online again, the failed request is repeated automatically. It must not be counted
  // below.
  await see(page, '大连滨澜')

  const received = backend.requestsTo(QUERY).length
  backend.failNext(QUERY, 'dropped')
  await search(page, '无锡')
  await see(page, '您的网络好像不太给力，请稍后重试')
  expect(backend.requestsTo(QUERY)).toHaveLength(received + 1)

  backend.failNext(QUERY, 'broken')
  await search(page, '贵阳')
  await see(page, '系统错误，请联系管理员！')

  const release = backend.holdNext(QUERY)
  await search(page, '珠海')
  await see(page, '加载中')
  release()
  await see(page, '珠海横湾')
})

test('a list loads the JavaScript of the detail view before the user taps a row', async ({ phone }) => {
  // When the list is idle, it loads code in advance. The code for the people field comes last.
  const [page] = await Promise.all([openList(phone), phone.screen.waitForRequest('**/assets/UserItem*')])
  await phone.screen.route('**/assets/*.js', (route) => route.abort())

  await page.getByText('苏州澄湖').first().click()
  for (const label of ['客户名称', '跟进状态', '下次联系', '上级客户'])
    await page.locator('.popup-fullscreen .wq-field', { hasText: label }).first().waitFor()
  // Only the panels below the form are loaded later, and only if they have something to show.
  await see(page, '相关信息加载失败')
  await seeNo(page, /(?<!相关信息)加载失败/)
})

test('the user can retry if the JavaScript of a detail view fails to load', async ({ phone }) => {
  // The list loads this file before the user taps a row. If this fails, the list shows no message.
  await phone.screen.route('**/assets/record-pages*', (route) => route.abort())
  const [page] = await Promise.all([openList(phone), phone.screen.waitForEvent('requestfailed')])
  const box = page.getByPlaceholder('请输入搜索关键词')
  await box.fill('还没搜')
  await seeNo(page, '加载失败')
  await phone.screen.route('**/assets/*.js', (route) => route.abort())

  await page.getByText('苏州澄湖').first().click()
  await see(page, '加载失败')
  await phone.pressBack()
  await seeNo(page, '加载失败')

  await page.getByText('苏州澄湖').first().click()
  await tap(page, '重新加载')
  await see(page, '加载失败')

  // The file of the view itself can be loaded now, but not the file with the form that it imports.
  await phone.screen.unrouteAll()
  await phone.screen.route('**/assets/fields*', (route) => route.abort())
  await tap(page, '重新加载')
  await see(page, '加载失败')

  await phone.screen.unrouteAll()
  await tap(page, '重新加载')
  await page.locator('.popup-fullscreen .wq-field').first().waitFor()
  await phone.pressBack()
  expect(await box.inputValue()).toBe('还没搜')
  await phone.pressBack()
  expect(await phone.depth()).toBe(0)
})

test.for([
  ['客户', 'FormListComponent', '苏州澄湖'],
  // Pages of the small modules behave in the same way.
  ['通讯录', 'ContactHome', '陈思远'],
] as const)('the user can retry if the JavaScript of a page fails to load (%s)', async (entry, { phone }) => {
  const [name, file, text] = entry
  await phone.screen.route(`**/assets/${file}*`, (route) => route.abort())
  await tap(await phone.launch(name), '返回')
  await expect.poll(phone.depth).toBe(0)

  const page = await phone.launch(name)
  await see(page, '加载失败')
  await phone.screen.unrouteAll()
  await tap(page, '加载失败，点击重试')
  await see(page, text)
})
