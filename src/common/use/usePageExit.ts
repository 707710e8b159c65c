import { useRouter } from 'vue-router'
import { VARovaru } from '../bridge/VARovaru'
import type { BackResult } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'

/** The two ways in which a page leaves. */
export function usePageExit() {
  const router = useRouter()

  /** Closes the web view; its opener gets the result. */
  function close(result?: BackResult) {
    ignoreSecondTap()
    VARovaru.backToNativeController(result)
  }

  /** One step back. A page that the shell opened has no history, and closes with the result instead. */
  function back(result?: BackResult) {
    if (!router.options.history.state.back) return close(result)
    ignoreSecondTap()
    router.back()
  }

  return { close, back }
}
