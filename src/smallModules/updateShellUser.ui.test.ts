import { openSmallModule } from '@testing/smallModule'
import { expect, test, vi } from 'vitest'
import { enterpriseModule } from '@/enterprise/module'
import { nativeUserHelper } from './nativeHelper'
import { updateShellUser } from './updateShellUser'

test("changes to the user's data wait for each other, because each of them stores the whole record", async () => {
  await openSmallModule(enterpriseModule, '/404', { identityId: 'identity-wangfang' })
  const read = vi.spyOn(nativeUserHelper, 'getLocalUserInfo')
  const save = vi.spyOn(nativeUserHelper, 'saveUserInfoToNative')
  await Promise.all([
    updateShellUser({ enterpriseName: '青禾' }),
    updateShellUser({ enterpriseLogo: 'logo-2' }),
  ])
  const [, secondRead = 0] = read.mock.invocationCallOrder
  expect(secondRead).toBeGreaterThan(save.mock.invocationCallOrder[0] ?? Infinity)
})
