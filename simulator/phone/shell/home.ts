import { signedInUser } from './session'
import { goHome } from './stack'
import { openPath } from './webViews'

/**
 * Shows the home screen. For a user without a unit, a page for joining or creating a unit is opened above it.
 */
export function goHomeOrJoinUnit(): void {
  goHome()
  const user = signedInUser()
  if (user && !user.enterpriseId) openPath('/mobile/newuserhome/2')
}
