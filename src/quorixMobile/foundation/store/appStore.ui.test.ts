import { prepareMainModule } from '@testing/mainModule'
import { expect, test, vi } from 'vitest'

vi.mock('./wechatSdk', () => ({ configureWechatSdk: () => Promise.resolve() }))

test('signing in as a member of another unit switches to the server of that unit', async () => {
  const { store } = prepareMainModule()
  await expect(store.LoginByIdentity('nobody')).rejects.toThrow()
  expect(store.userInfo?.userName).toBe('王芳')

  await store.LoginByIdentity('identity-zhaolei')
  expect(sessionStorage.getItem('formBusinessUrl')).toContain('unit2')
  expect((await store.GetInfo()).data.realName).toBe('赵磊')

  await store.LogOut()
  expect([store.token, store.userInfo, sessionStorage.getItem('Personal-Token')]).toEqual([
    '',
    undefined,
    null,
  ])
})

test('the WeChat SDK is configured only once', async () => {
  const { store, backend, open } = prepareMainModule()
  await open('/404')
  await Promise.all([store.setWxConfig(), store.setWxConfig()])
  expect(backend.requests.map(({ body }) => body)).toEqual([{ url: `${location.origin}/`, appKey: 'RUF' }])
  expect(store.wxConfigFlag).toBe('2')
})
