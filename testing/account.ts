import { withQuery } from '@/common/http/address'
import type { LoginInfo, NativeUserInfo } from '@/common/types/user'
import { mobileModule } from '@/mobile/module'
import { TEST_PORT } from './backend'
import { prepareSmallModule } from './smallModule'

/**
 * Prepares the account screens with a simulated shell and backend. `loginName` is the signed-in user.
 * `extraLoginInfo` adds fields to this user's data, or replaces them. If a page stores changed user data in
 * the shell, the shell returns the changed data from then on.
 */
export function prepareAccount(loginName = 'wangfang', extraLoginInfo: LoginInfo = {}) {
  const identityId = `identity-${loginName}`
  let first: LoginInfo | undefined
  const native: NativeUserInfo = {
    get loginInfo() {
      first ??= { ...backend.loginInfo(identityId, TEST_PORT), ...extraLoginInfo }
      const stored = shell.sent('setStorage') as { key: string; value: LoginInfo }[]
      return stored.findLast(({ key }) => key === 'h5UserInfoKeyStr')?.value ?? first
    },
  }
  const { backend, shell, open } = prepareSmallModule(mobileModule, { identityId, native })
  return { backend, shell, open: (path: string, query?: object) => open(withQuery(path, query)) }
}

export const openAccount = (path: string, query?: object, loginName?: string) =>
  prepareAccount(loginName).open(path, query)

/** Returns the name of every switch on the screen, and whether it is on. */
export const statesOfSwitches = (): Record<string, boolean> =>
  Object.fromEntries(
    [...document.querySelectorAll('[role=switch]')].map((one) => [
      one.getAttribute('aria-label') ?? '',
      one.getAttribute('aria-checked') === 'true',
    ]),
  )
