import type { BackResult } from '@/common/types/pages'
import { usePageExit } from '@/common/use/usePageExit'
import { waitBrieflyForFollowUps } from './followUps'

/**
 * Returns two functions that close a page. `closeSaved` is for closing after a save: it first waits for the
 * requests that follow the save. `leave` closes the page without a save.
 * After a call of `closeSaved`, both functions do nothing. Otherwise the page could be closed twice.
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
