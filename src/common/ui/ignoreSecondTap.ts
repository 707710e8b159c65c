export const DOUBLE_TAP_MS = 500
export const SHIELD = 'tap-shield'

/**
 * Covers a part of the page with an invisible element for 500 ms, so that the second tap of a double tap does
 * nothing. `place` is CSS with the position and size of that part.
 */
export function addTapShield(place: string): void {
  const cover = document.body.appendChild(document.createElement('div'))
  cover.className = SHIELD
  cover.style.cssText = `position: fixed; z-index: var(--layer-top); ${place}`
  setTimeout(() => cover.remove(), DOUBLE_TAP_MS)
}

/**
 * Ignores all taps on the page for half a second. Call this when another page is about to open. Until the new
 * page appears, the old one is still under the finger. A second tap would open the new page twice, or close
 * two pages. All calls to the native app that open another screen do this automatically.
 */
export function ignoreSecondTap(): void {
  addTapShield('top: 0; left: 0; width: 100%; height: 100%')
}
