import { flushPromises } from '@vue/test-utils'
import { withQuery } from '@/common/http/address'
import { mobileModule } from '@/mobile/module'
import { inputOf, typeInto } from './screen'
import { prepareSmallModule } from './smallModule'

/**
 * Prepares the pages on which users find colleagues or alumni, with a simulated shell and backend.
 * `loginName` is the signed-in user.
 */
export function prepareDirectory(loginName = 'wangfang', storage = new Map<string, unknown>()) {
  const identityId = `identity-${loginName}`
  const { open, ...rest } = prepareSmallModule(mobileModule, { identityId, storage })
  return { ...rest, storage, open: (path: string, query?: object) => open(withQuery(path, query)) }
}

export const openDirectory = (path: string, query?: object, loginName?: string) =>
  prepareDirectory(loginName).open(path, query)

/** Types into the search box with this placeholder and presses the keyboard's search key. */
export async function searchFor(placeholder: string, text: string): Promise<void> {
  await typeInto(placeholder, text)
  inputOf(placeholder).form?.dispatchEvent(new Event('submit', { bubbles: true, cancelable: true }))
  await flushPromises()
}
