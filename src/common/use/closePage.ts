import { holdBackButton } from '../bridge/backButton'
import { VARovaru } from '../bridge/VARovaru'
import { alreadyShown } from '../http/failure'
import type { BackResult } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'

const TIME_TO_READ_MS = 1500

/** Ends when the words can have been read, or with the phone's back button. */
async function showLastWords(words: string) {
  // Loaded only here: the kit's toast is a large part of a small start.
  const { toastBlocking } = await import('../ui/toast')
  toastBlocking(words, 2 * TIME_TO_READ_MS)
  await new Promise<void>((resolve) => {
    const timer = setTimeout(end, TIME_TO_READ_MS)
    const releaseButton = holdBackButton(end)
    function end() {
      clearTimeout(timer)
      releaseButton()
      resolve()
    }
  })
}

/**
 * Closes the web view; its opener gets the result. A toast goes with its web view: what the user must know, and the
 * opener does not show, belongs into `lastWords`. The page then stays until they can be read.
 */
export function closePage(result?: BackResult, lastWords?: string): void {
  ignoreSecondTap()
  const leave = () => VARovaru.backToNativeController(result)
  if (lastWords) void showLastWords(lastWords).catch(alreadyShown).then(leave)
  else leave()
}
