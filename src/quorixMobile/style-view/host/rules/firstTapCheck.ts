import { defineStore } from 'pinia'

const QUIET_MS = 500

/**
 * Creates a filter that ignores the second tap of a double tap. A callback is ignored if another one was sent
 * in the last half second.
 */
export function createFirstTapCheck(): (type: string) => boolean {
  let lastAt = -Infinity
  let isBackExpected = false

  return function passes(type: string): boolean {
    // This callback is not a tap. It is sent whenever a record has loaded, and must not block the user's next
    // tap.
    if (type === 'setTabTitle') return true
    const isQuiet = Date.now() - lastAt >= QUIET_MS
    lastAt = Date.now()
    if (isQuiet) {
      isBackExpected = type === 'callParentEvents'
      return true
    }
    // One tap can send two callbacks: first `callParentEvents`, which runs a script of the previous page, and
    // then `back`, which closes this page. So a `back` directly after `callParentEvents` is not ignored.
    if (type !== 'back' || !isBackExpected) return false
    isBackExpected = false
    return true
  }
}

/**
 * `isFirstTap` returns false for the second tap of a double tap. All style pages in this web view share it, because the
 * second tap may hit the popup that the first tap has opened.
 */
export const useFirstTapCheck = defineStore('firstTapCheck', () => ({ isFirstTap: createFirstTapCheck() }))
