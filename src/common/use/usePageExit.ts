import { useRouter } from 'vue-router'
import type { BackResult } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'
import { closePage } from './closePage'

/**
 * Returns the two functions with which a page can be left: `close` closes the web view, `back` returns to the
 * previous page.
 */
export function usePageExit(): { close: typeof closePage; back: (result?: BackResult) => void } {
  const router = useRouter()

  /**
   * Returns to the previous page in the history. A page that the shell has opened has no history: its web
   * view closes, and the opening page gets `result`.
   */
  function back(result?: BackResult) {
    if (!router.options.history.state.back) return closePage(result)
    ignoreSecondTap()
    router.back()
  }

  return { close: closePage, back }
}
