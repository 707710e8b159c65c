// Tests that one tap does only one thing. If the first tap of a double tap has replaced what is under the
// finger, the second one is ignored. A control that does not change can be tapped as fast as the user likes.
// The keyboard's return key only submits a search or the sign-in form.
import type { Locator } from 'playwright-core'
import { expect } from 'vitest'
import { see, tap, tapTwice, test } from './driver/journey'
import { agree, expectHomeOf, fill, signedOut } from './driver/signIn'
import { swipeLeft } from './driver/swipeLeft'

test('a double tap does not accept an invitation that the user has not read', async ({ phone, backend }) => {
  await phone.signInAs('identity-hejing')
  const page = await phone.launch('单位的邀请')
  await tapTwice(page.getByRole('button', { name: '我知道了，进入' }))
  await see(page, '明德中学校友会邀请你加入')
  await tap(page, '我知道了，进入')
  await see(page, '3/3')
  expect(backend.requests.filter(({ path }) => path.includes('invite/accept'))).toHaveLength(2)
})

test('a double tap on the pin button does not unpin the organisation again', async ({ phone }) => {
  await phone.signInAs('identity-zhaolei')
  let page = await phone.open('/mobile/nonstaff/index?dataSource=0004')
  await swipeLeft(page.locator('.van-swipe-cell', { hasText: '高中部' }).last())
  await page.getByRole('button', { name: '机构信息', exact: true }).first().click()
  page = await phone.top('/nonstaff/organDetail')
  await tapTwice(page.getByRole('button', { name: '置顶', exact: true }))
  await see(page, '取消置顶')
  await tap(page, '返回')
  await expect.poll(async () => (await phone.top('/nonstaff/index?')).getByText('高中部').count()).toBe(2)
})

test('a double tap on a delete button removes only one row', async ({ phone }) => {
  const page = await phone.launch('最近联系')
  const rows = page.locator('.van-swipe-cell')
  await rows.first().waitFor()
  const count = await rows.count()
  await swipeLeft(rows.first())
  await tapTwice(page.getByRole('button', { name: '清除' }).first())
  await expect.poll(() => rows.count()).toBe(count - 1)
  expect(await phone.sent('jumpChatPageMethod')).toEqual([])
})

test("two quick taps on the calendar's arrow move the calendar by two months", async ({ phone }) => {
  const page = await phone.launch('日程')
  const next = page.getByLabel('下个月', { exact: true })
  await next.waitFor()
  const month = () => page.locator('.mu-datepicker-toolbar-title').innerText()
  const before = await month()
  await tapTwice(next)
  await tap(page, '上个月')
  await expect.poll(month).not.toBe(before)
  await tap(page, '上个月')
  await expect.poll(month).toBe(before)
})

/**
 * Presses the return key in a field as soon as the page handles this key. The page sets `enterkeyhint` when
 * it does.
 */
async function pressReturnIn(field: Locator) {
  await expect
    .poll(async () => {
      await field.blur()
      await field.focus()
      return field.getAttribute('enterkeyhint')
    })
    .not.toBeNull()
  await field.press('Enter')
}

test('the return key submits the sign-in form, but no other form', async ({ phone, backend }) => {
  let page = await phone.open('/enterprise/createcompany')
  const name = page.getByPlaceholder('请输入单位名称')
  await name.fill('新叶花店')
  await pressReturnIn(name)
  await expect.poll(() => name.evaluate((field) => field === document.activeElement)).toBe(false)
  expect(backend.requests.filter(({ path }) => /create|save/.test(path))).toEqual([])

  page = await signedOut(phone)
  await fill(page, '请输入手机号或账号', 'wangfang')
  await pressReturnIn(page.getByPlaceholder('请输入手机号或账号'))
  const password = page.getByPlaceholder('请输入密码')
  await expect.poll(() => password.evaluate((field) => field === document.activeElement)).toBe(true)
  await password.fill('123456')
  await agree(page)
  await password.press('Enter')
  await expectHomeOf(phone, '王芳')
})
