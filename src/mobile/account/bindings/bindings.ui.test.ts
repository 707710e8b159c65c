import { openAccount, prepareAccount } from '@testing/account'
import { eventually, screenText, see, seeToast, tap, typeInto } from '@testing/screen'
import { TEST_DEVICE } from '@testing/smallModule'
import { expect, test } from 'vitest'
import { updateShellUser } from '@/smallModules/updateShellUser'

test('a WeChat account can be bound and unbound', async () => {
  const { backend, shell } = await openAccount('/accbind')
  async function bindWith(answer: unknown) {
    await tap('绑定微信账号')
    shell.callsOf('callThirdLogin').at(-1)?.answer(answer)
  }

  await bindWith('no JSON')
  await seeToast('微信绑定失败')
  expect(backend.requestsTo('wechat/query')).toEqual([])
  await bindWith({ code: 'bound' })
  await seeToast('该微信已绑定其他账号')
  await bindWith({ code: 'unbound', deviceId: 'another' })
  await see('解绑')
  expect(backend.requestsTo('wechat/query').at(-1)?.body).toMatchObject({ deviceId: TEST_DEVICE.deviceId })
  expect(screenText()).not.toContain('union-new')
  await tap('解绑微信账号')
  await eventually(() => expect(screenText()).not.toContain('解绑'))
})

test('WeChat can only be bound after the list of bindings has loaded', async () => {
  const { backend, shell, open } = prepareAccount()
  backend.failNext('login/list', 400)
  await open('/accbind')
  await seeToast('获取绑定列表失败')
  expect(screenText()).not.toContain('微信账号')
  await tap('绑定列表加载失败，点击重试')
  await see('13800000001')

  await tap('更改账号')
  const [jump] = shell.callsOf('nativeJump')
  expect(jump?.payload).toHaveProperty('query', { email: 'wangfang@example.com', localKey: 'mobile' })
  await updateShellUser({ loginName: 'fangfang' })
  backend.failNext('login/list', 'dropped')
  jump?.answer('1')
  await see('fangfang')
  await seeToast('获取绑定列表失败')
  expect(screenText()).toContain('13800000001')
})

test('a new account name is stored only after the server has accepted it', async () => {
  const { shell } = await openAccount('/bindaccount')
  await typeInto(' ', 'liqiang')
  await tap('确定')
  await seeToast('该账号已被使用')
  await typeInto(' ', 'fangfang')
  await tap('确定')
  await eventually(() => expect(shell.sent('back')).toEqual([{ data: '1' }]))
  expect(shell.sent('setStorage')).toMatchObject([{ value: { loginName: 'fangfang' } }])
})
