import type { BackResult } from '@/common/types/pages'
import { usePageExit } from '@/common/use/usePageExit'
import { waitBrieflyForFollowUps } from './followUps'

/**
 * For a page that closes after a save. `closeSaved` waits for the requests that follow the save, and then
 * closes the page. `leave` closes the page without a save.
 * Once `closeSaved` has been called, further calls of both functions do nothing. Otherwise the page would be
 * closed twice.
 */
export function useCloseOnSave(way: 'close' | 'back' = 'close') {
  const close = usePageExit()[way]
  let isClosing = false

  async function closeSaved(result?: BackResult) {
    if (isClosing) return
    isClosing = true
    await waitBrieflyForFollowUps()
    close(result)
  }

  function leave(result?: BackResult) {
    if (!isClosing) close(result)
  }

  return { closeSaved, leave }
}
