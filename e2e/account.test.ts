import type { Frame } from 'playwright-core'
import { expect } from 'vitest'
import { see, tap, test } from './driver/journey'
import { PATIENCE_MS, type Phone } from './driver/phone'
import { expectHomeOf, fill, signedOut, signInByPassword, watchTraces } from './driver/signIn'

/** Every verification code in the simulator, and the first password of every user. */
const SECRET = '123456'
const NEW_PASSWORD = 'new-secret-9'
const NEW_MOBILE = '13900000001'
const NEW_EMAIL = 'fang@example.com'

const enterCode = (page: Frame) => page.getByLabel('验证码', { exact: true }).fill(SECRET)
const untilHome = (phone: Phone) => expect.poll(phone.depth, { timeout: PATIENCE_MS }).toBe(0)

async function expectRefused(phone: Phone, account: string, password: string) {
  const page = await signedOut(phone)
  await signInByPassword(page, account, password)
  await see(page, '账号或密码错误')
}

test('the old phone number, e-mail address and password stop working after a change', async ({ phone }) => {
  await signInByPassword(await signedOut(phone), '138 0000 0001 ', SECRET)
  await expectHomeOf(phone, '王芳')
  const expectNoSecrets = watchTraces(phone, SECRET, NEW_PASSWORD)
  await tap(await phone.launch('设置'), '账号设置')
  await tap(await phone.top('/accsetmain'), '账号绑定')

  await tap(await phone.top('/accbind'), '更改手机号')
  let page = await phone.top('/changemobile')
  await tap(page, '更换新的手机号')
  await fill(page, '密码', SECRET)
  await tap(page, '确定')
  await fill(page, '请输入手机号', '139 0000 0001')
  await tap(page, '获取验证码')
  await tap(page, '确认')
  await see(page, /^\s*\d+s\s*$/)
  await fill(page, '请输入验证码', SECRET)
  await tap(page, '确定')
  await see(await phone.top('/accbind'), NEW_MOBILE)

  await tap(await phone.top('/accbind'), '更改邮箱')
  page = await phone.top('/changeemail')
  await fill(page, '请输入邮箱号', NEW_EMAIL)
  await tap(page, '下一步')
  await tap(page, '确认')
  await enterCode(await phone.top('/changeemail2'))
  await see(await phone.top('/accbind'), NEW_EMAIL)
  expect(await phone.user()).toMatchObject({ mobile: NEW_MOBILE, email: NEW_EMAIL })

  await phone.pressBack()
  page = await phone.top('/accsetmain')
  await tap(page, '登录密码设置')
  await see(page, `即将向 ${NEW_MOBILE}`)
  await tap(page, '确认')
  page = await phone.top('/loginpwdsetting')
  await enterCode(page)
  await tap(page, '确定')
  await fill(page, '请输入新的密码', NEW_PASSWORD)
  await fill(page, '请再次输入新的密码', NEW_PASSWORD)
  await expectNoSecrets()
  await tap(page, '确定')
  await untilHome(phone)

  page = await signedOut(phone)
  await expect.poll(() => page.getByPlaceholder('请输入手机号或账号').inputValue()).toBe(NEW_MOBILE)
  await expectRefused(phone, '13800000001', NEW_PASSWORD)
  await expectRefused(phone, 'wangfang@example.com', NEW_PASSWORD)
  await expectRefused(phone, NEW_MOBILE, SECRET)
  await signInByPassword(await signedOut(phone), NEW_EMAIL, NEW_PASSWORD)
  await expectHomeOf(phone, '王芳')
})

test("a user can reset a unit's forgotten access password", async ({ phone }) => {
  async function choosePassword(page: Frame, password: string) {
    await fill(page, '请再次输入密码', password)
    await fill(page, '请输入密码', password)
    await tap(page, '确定,进入系统')
    await untilHome(phone)
  }
  const openGate = () => phone.open('/mobile/independentpwdmain?pageType=3')

  await phone.signInAs('identity-liqiang')
  await choosePassword(await phone.open('/mobile/independentpwdmain'), 'forgotten-1')

  let page = await openGate()
  await tap(page, '忘记密码')
  await tap(page, '确认')
  page = await phone.top('/forgetidependentpwd')
  await enterCode(page)
  await see(page, '重置单位访问密码')
  expect(page.url()).not.toContain(SECRET)
  await choosePassword(page, NEW_PASSWORD)

  page = await openGate()
  await fill(page, '请输入密码', 'forgotten-1')
  await tap(page, '确定, 进入系统')
  await see(page, '密码输入错误')
  await fill(page, '请输入密码', NEW_PASSWORD)
  await tap(page, '确定, 进入系统')
  await untilHome(phone)
})

test('a device that is no longer trusted must be verified again at the next sign-in', async ({ phone }) => {
  const page = await phone.launch('受信任的设备')
  await tap(page, '删除模拟手机')
  await tap(page, '确认')
  await see(page, '删除数据成功')
  await signInByPassword(await signedOut(phone), 'wangfang', SECRET)
  await phone.top('/devicesafe')
})
