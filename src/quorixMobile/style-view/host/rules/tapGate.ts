const QUIET_MS = 500

/** Lets a callback pass only after half a second without any: a double tap counts once. */
export function createTapGate() {
  let lastAt = -Infinity
  let isBackExpected = false

  return function passes(type: string): boolean {
    // No tap: it comes whenever a record has loaded, and must not cost the reader their next one.
    if (type === 'setTabTitle') return true
    // The phone's clock may have been set back.
    const isQuiet = Math.abs(Date.now() - lastAt) >= QUIET_MS
    lastAt = Date.now()
    if (isQuiet) {
      isBackExpected = type === 'callParentEvents'
      return true
    }
    // A page that has finished tells its opener and closes, both with one tap.
    if (type !== 'back' || !isBackExpected) return false
    isBackExpected = false
    return true
  }
}
