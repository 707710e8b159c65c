import { prepareMainModule } from '@testing/mainModule'
import { expect, test, vi } from 'vitest'
import { openPage } from '@/common/bridge/openPage'
import type { NextPageRequest } from '@/common/types/pages'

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

test.each<[string, NextPageRequest, string | undefined]>([
  ['a page of the same unit', {}, 'unit-2'],
  ['a style page, which names no identity', { identityId: '' }, 'unit-2'],
  ['a page for another identity', { identityId: 'identity-wangfang' }, undefined],
  ['a page of another unit', { enterpriseId: 'unit-3' }, 'unit-3'],
  ['a page that stores its user in the native app', { localKey: 'mobile' }, undefined],
])('the native app is told in which unit a page opens: %s', (_, options, enterpriseId) => {
  const { shell } = prepareMainModule('identity-zhaolei')
  openPage('/404', options)
  expect((shell.sent('gonextcontain') as NextPageRequest[])[0]?.enterpriseId).toBe(enterpriseId)
})
