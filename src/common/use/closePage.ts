import { VARovaru } from '../bridge/VARovaru'
import type { BackResult } from '../types/pages'
import { ignoreSecondTap } from '../ui/ignoreSecondTap'

async function waitForReader(words: string) {
  try {
    // Every start has this file, and few pages have last words.
    const { showLastWords } = await import('../ui/lastWords')
    await showLastWords(words)
  } catch (error) {
    console.error(error)
  }
}

/**
 * Closes the web view; its opener gets the result. A toast goes with its web view: what the user must know, and the
 * opener does not show, belongs into `lastWords`. The page then stays until they can be read.
 */
export function closePage(result?: BackResult, lastWords?: string): void {
  ignoreSecondTap()
  const leave = () => VARovaru.backToNativeController(result)
  if (lastWords) void waitForReader(lastWords).then(leave)
  else leave()
}
