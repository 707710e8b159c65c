import type { HttpPolicy } from '@/common/http/client'
import { renewByShell } from '@/common/http/renewByShell'
import { isOtherIdentity } from '@/common/session/userInfo'
import { useModuleStore } from './store'
import { getStoredToken } from './tokenStore'
import { userOfShell } from './userOfShell'

/**
 * Returns the token for the next request. The token in the tab's storage has priority: a screen that enters
 * another unit stores the token of that unit there.
 */
export const tokenForRequests = () => getStoredToken() ?? useModuleStore().token

/**
 * Returns whether the shell can renew the current token. It can only renew a token that came with the user's
 * record. It cannot renew the token of a unit that was just entered, or a token that a developer has typed.
 * On a sign-in screen there is no token.
 */
function hasTokenOfUser(): boolean {
  const { token, userInfo } = useModuleStore()
  return token !== '' && token === tokenForRequests() && token === userInfo?.token
}

export const renewal: HttpPolicy<object>['renewal'] = {
  appliesTo: hasTokenOfUser,
  renew: renewByShell((answer) => {
    const store = useModuleStore()
    const user = userOfShell(answer)
    // While waiting for the shell, another user may have signed in there, or this page may have entered
    // another unit. Then the new token must not be used.
    if (!user?.token || !hasTokenOfUser() || isOtherIdentity(user, store.userInfo ?? {})) return 'refused'
    store.renewToken(user.token)
    return 'renewed'
  }),
}
