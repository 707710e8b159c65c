import { createTokenRenewal } from '@/common/http/createTokenRenewal'
import type { HttpPolicy } from '@/common/http/httpPolicy'
import { isOtherIdentity } from '@/common/session/userInfo'
import { useModuleStore } from './store'
import { getStoredToken } from './tokenStore'
import { userOfShell } from './userOfShell'

/**
 * Returns the token for the next request. Prefers the token in the tab's storage, because it may be newer
 * than the token in the store. For example, when the user enters another unit, the token of that unit is
 * saved in the tab's storage.
 */
export const tokenForRequests = (): string => getStoredToken() ?? useModuleStore().token

/**
 * Returns true if the shell can renew the current token. The shell can only renew the token in the user's
 * record (`userInfo`). For example, it cannot renew the token of another unit that the user has entered.
 */
function hasTokenOfUser(): boolean {
  const { token, userInfo } = useModuleStore()
  return token !== '' && token === tokenForRequests() && token === userInfo?.token
}

export const renewal: HttpPolicy<object>['renewal'] = {
  appliesTo: hasTokenOfUser,
  renew: createTokenRenewal((answer) => {
    const store = useModuleStore()
    const user = userOfShell(answer)
    // The user or the unit may have changed while the page was waiting for the shell. The new token then
    // belongs to the wrong user or unit, and must not be used.
    if (!user?.token || !hasTokenOfUser() || isOtherIdentity(user, store.userInfo ?? {})) return 'refused'
    store.renewToken(user.token)
    return 'renewed'
  }),
}
