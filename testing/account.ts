import { withQuery } from '@/common/http/address'
import { mobileModule } from '@/mobile/module'
import { prepareSmallModule } from './smallModule'

/** A shell and a backend for the account screens, with this user of the cast signed in. */
export function prepareAccount(loginName = 'wangfang') {
  const { backend, shell, open } = prepareSmallModule(mobileModule, { identityId: `identity-${loginName}` })
  return { backend, shell, open: (path: string, query?: object) => open(withQuery(path, query)) }
}

export const openAccount = (path: string, query?: object, loginName?: string) =>
  prepareAccount(loginName).open(path, query)

/** Every switch on the screen by its name, with whether it is on. */
export const switches = () =>
  Object.fromEntries(
    [...document.querySelectorAll('[role=switch]')].map((one) => [
      one.getAttribute('aria-label') ?? '',
      one.getAttribute('aria-checked') === 'true',
    ]),
  )
