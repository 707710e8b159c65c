import type { HttpPolicy } from '@/common/http/client'
import { createTokenRenewal } from '@/common/http/createTokenRenewal'
import { isOtherIdentity } from '@/common/session/userInfo'
import { useModuleStore } from './store'
import { getStoredToken } from './tokenStore'
import { userOfShell } from './userOfShell'

/**
 * Returns the token for the next request. A token in the tab's storage is used first, because it may be
 * newer: when the user enters another unit, the screen stores that unit's token there. If there is none, the
 * token from the store is used.
 */
export const tokenForRequests = (): string => getStoredToken() ?? useModuleStore().token

/**
 * Returns whether the shell can renew the current token. The shell can only renew the token in the user's
 * record (`userInfo`). After the user has entered another unit, the page may use a token of that unit, which
 * the shell cannot renew.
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
