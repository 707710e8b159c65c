import { findUser } from '@simulator/world/roster'
import { openAccount, prepareAccount } from '@testing/account'
import { startClockAt } from '@testing/backend'
import { holdNextResponse } from '@testing/holdNextResponse'
import { acknowledge, eventually, inputOf, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { expect, test, vi } from 'vitest'
import { sendPersonalValidateCode, whetherEmailAvailable } from '../../api/accountSecurityApi'

// Some pages must stay open until the user has read a message.
vi.unmock('@/common/ui/unreadMessage')

const mobile = '13800000001'

const requests = [
  { path: '/accsetmain', button: '登录密码设置' },
  { path: '/independentpwdmain?pageType=3', button: '忘记密码' },
  { path: '/changemobile2?password=123456', button: '获取验证码', typed: ['请输入手机号', '13900000001'] },
  { path: '/changeemail', button: '下一步', typed: ['请输入邮箱号', 'new@example.com'] },
]

test.each(requests)(
  'no countdown starts if the server refuses to send a verification code ($path)',
  async ({ path, button, typed }) => {
    const { backend, shell } = await openAccount(path)
    if (typed) await typeInto(typed[0]!, typed[1]!)
    for (const request of ['sendValidateCode', 'whetherEmailAvailable'])
      backend.failNext(request, 1001, { message: '今日次数已用完' })
    await tap(button)
    await tap('确认')
    await seeToast('今日次数已用完')
    expect(shell.sent('nativeJump')).toEqual([])
    expect(screenText()).not.toMatch(/\ds/)
  },
)

test.each(requests.slice(0, 2))(
  'no verification code is requested if the user has no mobile number ($button)',
  async ({ path, button }) => {
    const { backend, open } = prepareAccount()
    findUser(backend.db, 'user-wangfang')!.mobile = ''
    await open(path)
    await tap(button)
    await seeToast('请完善个人信息，保证用户手机号存在')
    expect(backend.requestsTo('sendValidateCode')).toEqual([])
  },
)

test('no verification code is requested for a user without a unit', async () => {
  const { backend } = await openAccount('/changemobile2', { password: '123456' }, 'xuning')
  await typeInto('请输入手机号', '13900000001')
  await tap('获取验证码')
  await tap('确认')
  await seeToast('请先加入单位')
  expect(backend.requests).toEqual([])
})

test('a user without a unit must join one before changing the mobile number', async () => {
  const { shell } = await openAccount('/changemobile', { mobile }, 'xuning')
  await tap('更换新的手机号')
  await tap('加入或创建单位')
  expect(shell.sent('nativeJump')).toMatchObject([{ path: 'index.html#/newuserhome/1' }])
})

test.each([
  ['/loginpwdsetting2', '/loginpwdsetting'],
  ['/changemobile2', '/changemobile'],
  ['/resetidenpendentpwd', '/forgetidependentpwd'],
])(
  'a link cannot skip the first step of changing a password or mobile number (%s, %s)',
  async (second, first) => {
    const { router } = await openAccount(second, { mobile })
    await eventually(() => expect(router.currentRoute.value.fullPath).toBe(`${first}?mobile=${mobile}`))
    await see(mobile)
  },
)

test('a verification code in the page address is accepted, and then removed from the address', async () => {
  const { router } = await openAccount('/loginpwdsetting2', { mobile, validateCode: '123456' })
  await eventually(() => expect(router.currentRoute.value.query).toEqual({ mobile }))
  await see('确认新密码')
})

test('a new password stays in its field if it is refused', async () => {
  const { shell } = await openAccount('/loginpwdsetting', { mobile })
  await sendPersonalValidateCode(mobile)
  await typeInto('验证码', '123456')
  await tap('确定')
  await typeInto('请输入新的密码', 'abcdef')
  await typeInto('请再次输入新的密码', 'abcdeg')
  await tap('确定')
  await seeToast('请保证两次输入的密码保持一致')
  await typeInto('请再次输入新的密码', 'abcdef')
  await tap('确定')
  await seeToast('密码需同时包含字母和数字')
  expect(inputOf('请输入新的密码').value).toBe('abcdef')

  shell.pressBack()
  await eventually(() => expect(inputOf('验证码').value).toBe('123456'))
  expect(shell.sent('back')).toEqual([])
})

test('a new mobile number is stored in the native app before the page closes', async () => {
  const { shell } = await openAccount('/changemobile', { mobile })
  await tap('更换新的手机号')
  await tap('确定')
  await seeToast('请输入密码')
  await typeInto('登录密码', '123456')
  await tap('确定')
  await typeInto('请输入手机号', '+86 139 0000 0001')
  await tap('获取验证码')
  await see('即将向 13900000001 ')
  await tap('确认')
  await see('60s')
  await typeInto('请输入验证码', '123456')
  await tap('确定')
  await seeToast('修改手机号成功')
  expect(shell.sent('setStorage')).toMatchObject([
    { value: { userId: 'user-wangfang', mobile: '13900000001' } },
  ])
  expect(shell.sent('back')).toEqual([])
  await eventually(() => expect(shell.sent('back')).toEqual([{ data: '1' }]))
})

const changes = [
  {
    request: 'changeMobile',
    path: '/changemobile2?password=123456',
    changed: { mobile: '13900000001' },
    fill: async () => {
      await typeInto('请输入手机号', '13900000001')
      await tap('获取验证码')
      await tap('确认')
      await see('60s')
      await typeInto('请输入验证码', '123456')
    },
    send: () => tap('确定'),
  },
  {
    request: 'changeEmail',
    path: '/changeemail2?email=new@example.com',
    changed: { email: 'new@example.com' },
    fill: () => whetherEmailAvailable('new@example.com'),
    send: async () => {
      await typeInto('验证码', '')
      await typeInto('验证码', '123456')
    },
  },
  {
    request: 'changeLoginName',
    path: '/bindaccount',
    changed: { loginName: 'fangfang' },
    fill: () => typeInto(' ', 'fangfang '),
    send: () => tap('确定'),
  },
]

test.each(changes)(
  'an account change is not sent twice if the first response was lost ($request)',
  async ({ request, path, changed, fill, send }) => {
    const { backend, shell } = await openAccount(path)
    await fill()
    backend.failNext(request, 'lost')
    await send()
    await seeToast('服务器超时')
    await send()
    await eventually(() => expect(shell.sent('back')).toEqual([{ data: '1' }]))
    expect(backend.requestsTo(request)).toHaveLength(1)
    expect(shell.sent('setStorage').at(-1)).toMatchObject({ value: changed })
  },
)

test('an account name that was saved after 不再等待 (stop waiting) is not sent again', async () => {
  const { backend, shell } = await openAccount('/bindaccount')
  await typeInto(' ', 'fangfang')
  const release = holdNextResponse('changeLoginName')
  await tap('确定')
  await tap('不再等待')
  await acknowledge('还没有收到结果')
  await release()
  await tap('确定')
  await eventually(() => expect(shell.sent('back')).toEqual([{ data: '1' }]))
  expect(backend.requestsTo('changeLoginName')).toHaveLength(1)
})

test('after a lost response, the user can save the same account name again', async () => {
  const { backend, shell } = await openAccount('/bindaccount')
  for (const [name, fault, text] of [
    ['fangfang', 'lost', '服务器超时'],
    ['liqiang', 400, '该账号已被使用'],
  ] as const) {
    await typeInto(' ', name)
    backend.failNext('changeLoginName', fault, { message: text })
    await tap('确定')
    await seeToast(text)
  }
  await typeInto(' ', 'fangfang')
  await tap('确定')
  await eventually(() => expect(shell.sent('back')).toEqual([{ data: '1' }]))
})

test('a verification code is sent to the newest mobile number, even if another device has changed it', async () => {
  const { backend, shell, open } = prepareAccount('wangfang', { loginAccount: mobile })
  await open('/accsetmain')
  findUser(backend.db, 'user-wangfang')!.mobile = '13900000001'
  await tap('登录密码设置')
  await see('即将向 13900000001 ')
  expect(shell.sent('setStorage')).toMatchObject([
    { value: { mobile: '13900000001', loginAccount: '13900000001' } },
  ])
})

test('another e-mail code can be requested only after a minute', async () => {
  startClockAt('2025-06-18 09:00:00')
  const { backend } = await openAccount('/changeemail2', { email: 'new@example.com' })
  expect(screenText()).not.toContain('重新发送验证码')
  vi.setSystemTime(Date.now() + 60_000)
  await tap('重新发送验证码')
  await see('秒后可重新获取验证码')
  expect(backend.requestsTo('whetherEmailAvailable/new@example.com')).toHaveLength(1)
})

test('an iPhone requests only one e-mail code if the response is lost', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone OS 17_0 like Mac OS X')
  const { backend } = await openAccount('/changeemail')
  await typeInto('请输入邮箱号', 'new@example.com')
  backend.failNext('whetherEmailAvailable', 'lost')
  await tap('下一步')
  await tap('确认')
  await seeToast('服务器超时')
  expect(backend.requestsTo('whetherEmailAvailable')).toHaveLength(1)
})
