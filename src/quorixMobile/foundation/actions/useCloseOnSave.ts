import type { BackResult } from '@/common/types/pages'
import { usePageExit } from '@/common/use/usePageExit'
import { followUpsSettled } from './followUps'

/** The exits of a page that ends with a save. Once that is under way, leaving must not send a second result. */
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
