import type { BackResult } from '@/common/types/pages'
import { usePageExit } from '@/common/use/usePageExit'
import { followUpsSettled } from './followUps'

/**
 * Returns two functions that close a page which ends with a save. `closeSaved` first waits for the requests
 * that follow the save. `leave` closes the page without a save. After the first call of `closeSaved`, all
 * further calls do nothing, so that the page returns only one result.
 */
export function useCloseOnSave(way: 'close' | 'back' = 'close') {
  const close = usePageExit()[way]
  let isClosing = false

  async function closeSaved(result?: BackResult) {
    if (isClosing) return
    isClosing = true
    await followUpsSettled()
    close(result)
  }

  function leave(result?: BackResult) {
    if (!isClosing) close(result)
  }

  return { closeSaved, leave }
}
