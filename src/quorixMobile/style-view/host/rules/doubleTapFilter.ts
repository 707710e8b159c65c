const QUIET_MS = 500

/**
 * Creates a filter that ignores the second tap of a double tap. A callback is ignored if another one was sent
 * in the last half second.
 */
export function createDoubleTapFilter() {
  let lastAt = -Infinity
  let isBackExpected = false

  return function passes(type: string): boolean {
    // This callback is not a tap. It is sent whenever a record has loaded, and must not block the user's next
    // tap.
    if (type === 'setTabTitle') return true
    // `Math.abs` is needed because the phone's clock may have been set back. Otherwise all taps would be
    // ignored for a long time.
    const isQuiet = Math.abs(Date.now() - lastAt) >= QUIET_MS
    lastAt = Date.now()
    if (isQuiet) {
      isBackExpected = type === 'callParentEvents'
      return true
    }
    // With one tap, a page can call a script of the page that has opened it, and then close itself. So one
    // `back` may follow directly after `callParentEvents`.
    if (type !== 'back' || !isBackExpected) return false
    isBackExpected = false
    return true
  }
}
