import type { HttpPolicy } from '@/common/http/client'
import { renewByShell } from '@/common/http/renewByShell'
import { isOtherIdentity } from '@/common/session/userInfo'
import { useModuleStore } from './store'
import { getStoredToken } from './tokenStore'
import { userOfShell } from './userOfShell'

/** The stored token comes first: a screen that enters another unit stores that unit's token. */
export const currentToken = () => getStoredToken() ?? useModuleStore().token

/**
 * Only a token that came with the user's record is the shell's to renew: not that of a unit just entered, nor one
 * that a developer has typed. A sign-in screen has none.
 */
function hasTokenOfUser(): boolean {
  const { token, userInfo } = useModuleStore()
  return token !== '' && token === currentToken() && token === userInfo?.token
}

export const renewal: HttpPolicy<object>['renewal'] = {
  appliesTo: hasTokenOfUser,
  renew: renewByShell((answer) => {
    const store = useModuleStore()
    const user = userOfShell(answer)
    // While the shell was asked, it may have gone on to somebody else, or this page into another unit.
    if (!user?.token || !hasTokenOfUser() || isOtherIdentity(user, store.userInfo ?? {})) return 'refused'
    store.renewToken(user.token)
    return 'renewed'
  }),
}
