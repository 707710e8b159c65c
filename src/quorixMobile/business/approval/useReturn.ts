import { useRouter } from 'vue-router'
import { ignoreSecondTap } from '@/common/ui/ignoreSecondTap'
import { showsSamePage } from './addresses'

/**
 * Gives the function that leaves for a page above this one. This page does not stay behind it in the history, and
 * neither does a second copy of the destination: the phone's back button would lead through both.
 */
export function useReturn() {
  const router = useRouter()

  return function returnTo(destination: string) {
    const visited = router.options.history.state.back
    ignoreSecondTap()
    if (typeof visited === 'string' && showsSamePage(visited, destination)) router.back()
    else void router.replace(destination)
  }
}
