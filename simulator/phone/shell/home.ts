import { signedInUser } from './session'
import { goHome } from './stack'
import { openPath } from './webViews'

/** Someone without a unit finds the ways into one; under that page lies the usual home. */
export function enterHome() {
  goHome()
  const user = signedInUser()
  if (user && !user.enterpriseId) openPath('/mobile/newuserhome/2')
}
