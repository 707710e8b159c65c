import type { HttpPolicy } from '@/common/http/client'
import { renewByShell } from '@/common/http/renewByShell'
import { isOtherIdentity } from '@/common/session/userInfo'
import { useModuleStore } from './store'
import { getStoredToken } from './tokenStore'
import { userOfShell } from './userOfShell'

/**
 * Returns the token for the next request. If there is a token in the tab's storage, it is used. When the user
 * enters another unit, the screen stores the token of that unit there. If the storage is empty, the token
 * from the store is used.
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
    // The user or the unit may have changed while the page was waiting for the shell. The new token then
    // belongs to the wrong user or unit, and must not be used.
    if (!user?.token || !hasTokenOfUser() || isOtherIdentity(user, store.userInfo ?? {})) return 'refused'
    store.renewToken(user.token)
    return 'renewed'
  }),
}
