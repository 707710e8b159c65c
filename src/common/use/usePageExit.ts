import { useRouter } from 'vue-router'
import type { BackResult } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'
import { closePage } from './closePage'

/** The two ways in which a page leaves. */
export function usePageExit() {
  const router = useRouter()

  /** One step back. A page that the shell opened has no history, and closes with the result instead. */
  function back(result?: BackResult) {
    if (!router.options.history.state.back) return closePage(result)
    ignoreSecondTap()
    router.back()
  }

  return { close: closePage, back }
}
