// What every page of the main module stands on, tried on the record list.
import type { Frame, Page } from 'playwright-core'
import { expect } from 'vitest'
import { see, seeNo, tap, test } from './driver/journey'
import type { Phone } from './driver/phone'

const QUERY = '/business/es/query'

async function openList(phone: Phone) {
  const page = await phone.launch('客户')
  await see(page, '苏州澄湖')
  return page
}

async function search(page: Frame | Page, keyword: string) {
  const box = page.getByPlaceholder('请输入搜索关键词')
  await box.fill(keyword)
  await box.press('Enter')
}

test('the back button closes the newest popup, then the older one, then the page', async ({ phone }) => {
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

test('an expired token is renewed unnoticed; a second refusal closes the page', async ({
  phone,
  backend,
}) => {
  const page = await openList(phone)
  backend.expireTokens()
  await search(page, '珠海')
  await see(page, '珠海横湾')
  expect(await page.locator('.van-toast').count()).toBe(0)
  const [refused, repeated] = backend.requestsTo(QUERY).slice(-2)
  expect(repeated?.body).toEqual(refused?.body)
  expect(repeated?.headers.authorization).not.toBe(refused?.headers.authorization)

  backend.failNext(QUERY, 203, { times: 2 })
  await search(page, '大连')
  await expect.poll(phone.depth).toBe(0)
  expect(await phone.sent('back')).toEqual([{ refresh: '1' }])
})

// In a tab of its own, because there the page outlives its closing.
test('the page says why it closes after a second refusal', async ({ tab, site, backend }) => {
  backend.failNext(QUERY, 203, { times: 2 })
  await tab.goto(`${site.url}/quorixMobile/index.html#/nativeload/application/list/index/menu-customer`)
  await see(tab, '你已被登出请重新登录')
  await tab.frameLocator('iframe').getByText('页面已关闭').waitFor()
})

test('offline, dropped and broken answers say what is wrong, and a late one still arrives', async ({
  phone,
  backend,
}) => {
  const page = await openList(phone)

  await phone.set({ isOnline: false })
  await search(page, '大连')
  await see(page, '您当前网络状态不佳，请稍后重试')
  await phone.set({ isOnline: true })

  const received = backend.requestsTo(QUERY).length
  backend.failNext(QUERY, 'dropped')
  await search(page, '无锡')
  await see(page, '您的网络好像不太给力，请稍后重试')
  expect(backend.requestsTo(QUERY)).toHaveLength(received + 1)

  backend.failNext(QUERY, 'broken')
  await search(page, '贵阳')
  await see(page, '系统错误，请联系管理员！')

  backend.failNext(QUERY, 'late', { delay: 1000 })
  await search(page, '珠海')
  await see(page, '加载中')
  await see(page, '珠海横湾')
})
