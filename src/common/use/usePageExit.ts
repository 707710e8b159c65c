import { useRouter } from 'vue-router'
import { VARovaru } from '../bridge/VARovaru'
import type { BackResult } from '../types/pages'

/** The two ways in which a page leaves. */
export function usePageExit() {
  const router = useRouter()

  /** Closes the web view; its opener gets the result. */
  const close = (result?: BackResult) => VARovaru.backToNativeController(result)

  /** One step back. A page that the shell opened has no history, and closes with the result instead. */
  function back(result?: BackResult) {
    if (router.options.history.state.back) router.back()
    else close(result)
  }

  return { close, back }
}
