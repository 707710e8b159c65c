import { expect, test, vi } from 'vitest'
import { enterpriseModule } from '@/enterprise/module'
import { mobileModule } from '@/mobile/module'
import { DEFAULT_IDENTITY } from '../../../simulator/world/people'
import { TEST_PORT } from '../../../testing/backend'
import { eventually, see, seeToast, tap, typeInto } from '../../../testing/screen'
import { openSmallModule } from '../../../testing/smallModule'

test('a developer can sign in with a typed token', async () => {
  vi.spyOn(console, 'debug').mockReturnValue()
  const { backend, store } = await openSmallModule(enterpriseModule, '/')
  await typeInto('请输入url', '/main')
  await typeInto('请输入token', 'wrong')
  await tap('登录')
  await seeToast('Token无效')
  expect(store.userInfo).toBeUndefined()

  const token = backend.loginInfo(DEFAULT_IDENTITY, TEST_PORT)?.token ?? ''
  await typeInto('请输入token', token)
  await tap('登录')
  await see('机构管理')
  expect(store).toMatchObject({ token, userInfo: { userName: '王芳', id: DEFAULT_IDENTITY } })
})

test('a developer can open a page with query parameters that are typed as JSON', async () => {
  const { router } = await openSmallModule(mobileModule, '/')
  await typeInto('请输入url', '/mobile')
  await tap('登录')
  expect(router.currentRoute.value.path).toBe('/login')

  await typeInto('请输入token', '{"type":"1"}')
  await tap('登录')
  await eventually(() => expect(router.currentRoute.value.fullPath).toBe('/mobile?type=1'))
})
