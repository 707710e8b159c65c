import { expect, test, vi } from 'vitest'
import { forgetGatewaysInTests } from '@/common/http/trustedGateways'
import { enterpriseModule } from '@/enterprise/module'
import { DEFAULT_IDENTITY } from '../../simulator/world/people'
import { currentToastText } from '../../testing/screen'
import { openSmallModule } from '../../testing/smallModule'
import { businessClient, domainGatewayClient, registryClient } from './clients'
import { registryStorage } from './storage'
import { useModuleStore } from './store'
import { storeToken } from './tokenStore'

const PATH = '/basic/auth/user/getMemberInfo'
const open = (path = '/main') => openSmallModule(enterpriseModule, path, { identityId: DEFAULT_IDENTITY })

test.each([
  [500, '服务器错误'],
  [404, '地址无效'],
  ['badGateway', '服务器错误'],
  ['dropped', '服务器超时'],
  ['late', '服务器超时'],
] as const)('a failed request shows a message and is not repeated (%s: %s)', async (kind, text) => {
  const { backend, shell } = await open()
  backend.failNext(PATH, kind, { message: '服务器自己的话' })
  await expect(businessClient({ url: PATH, timeout: kind === 'late' ? 20 : undefined })).rejects.toThrow()
  expect(await currentToastText()).toBe(text)
  expect([backend.requests.length, shell.sent('back')]).toEqual([1, []])
})

test('requests are sent again with a new token if the old one has expired', async () => {
  const { backend, shell, store } = await open()
  const questions = shell.callsOf('userInfo').length
  backend.expireTokens()
  await Promise.all([
    businessClient.get(PATH),
    registryStorage.uploadForm(new File(['1'], '1.png')),
    businessClient.get(PATH),
  ])
  expect(shell.callsOf('userInfo')).toHaveLength(questions + 1)
  expect(backend.requests.at(-1)?.headers.authorization).toBe(store.token)
  expect(await currentToastText()).toBe('')

  backend.failNext(PATH, 203, { times: 2 })
  await expect(businessClient.get(PATH)).rejects.toMatchObject({ status: 203 })
  expect([await currentToastText(), shell.sent('back')]).toEqual(['Token无效', []])
})

test.each([
  ['the user has entered another unit', () => storeToken('Bearer of the unit'), 'Bearer of the unit'],
  [
    'another user has signed in to the native app',
    () => (useModuleStore().userInfo!.userId = 'before'),
    undefined,
  ],
  ['the user has signed out', () => useModuleStore().setSession({}), ''],
])(
  'after a change of user or unit, a request with an expired token is not repeated (%s)',
  async (_, change, token) => {
    const { backend, store } = await open()
    const expected = token ?? store.token
    change()
    backend.failNext('/registry/', 203)
    await expect(registryClient.get('/registry/auth/registry/getMyDomain')).rejects.toMatchObject({
      status: 203,
    })
    expect(backend.requests).toHaveLength(1)
    expect(sessionStorage.getItem('Business-Token')).toBe(expected)
  },
)

test.each([
  [1001, 1001, '名额已满'],
  [400, 400, '名额已满'],
  ['broken', 0, '未知错误'],
] as const)(
  "a rejected request fails and shows the server's reason, unless the page expects rejections: %s",
  async (kind, status, text) => {
    const { backend } = await open()
    backend.failNext(PATH, kind, { message: '名额已满', times: 2 })
    expect(await businessClient.get(PATH, undefined, { errorNext: true })).toMatchObject({ status })
    expect(await currentToastText()).toBe('')
    await expect(businessClient.get(PATH)).rejects.toMatchObject({ status })
    expect(await currentToastText()).toBe(text)
  },
)

test('a request contains the token, the device and the app', async () => {
  const { backend, shell, store } = await open()
  await businessClient.get(PATH)
  expect(backend.requests).toMatchObject([
    {
      gateway: 'business',
      headers: { authorization: store.token, 'device-type': 'android', 'app-key': 'RUF' },
    },
  ])
  expect(shell.sent('alertMsg')).toEqual([{ type: 0, msg: '{"status":200,"message":"成功"}' }])
})

test('requests are sent only to trusted gateways', async () => {
  const { backend, store } = await open()
  const token = store.token
  const ask = (host: string) =>
    domainGatewayClient.get(`http://${host}.localhost:5173${PATH}`).catch(() => {})
  await ask('business')
  await ask('foreign')
  store.token = ''
  await ask('business')
  expect(backend.requests.map(({ headers }) => headers.authorization)).toEqual([token, undefined])
})

test('if the server responds with "null", the request fails and no toast appears', async () => {
  await open()
  vi.stubGlobal('fetch', () => Promise.resolve(new Response('null')))
  await expect(businessClient.get(PATH)).rejects.toThrow()
  expect(await currentToastText()).toBe('')
})

test("after a page reload, requests to the user's gateway still contain the token", async () => {
  const { store } = await open()
  store.userInfo = undefined
  forgetGatewaysInTests()
  expect(await businessClient.get(PATH)).toMatchObject({ status: 200 })
})

test('a request is not sent if nobody is signed in', async () => {
  const { backend } = await open('/404')
  await expect(businessClient.get(PATH)).rejects.toThrow()
  expect([backend.requests, await currentToastText()]).toEqual([[], ''])
})

test('requests work in a web view that does not allow session storage', async () => {
  vi.stubGlobal('sessionStorage', { clear() {} })
  await open()
  expect(await businessClient.get(PATH)).toMatchObject({ status: 200 })
})
