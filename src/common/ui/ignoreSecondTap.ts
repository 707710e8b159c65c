export const DOUBLE_TAP_MS = 500
export const SHIELD = 'tap-shield'

/** Lays an unseen cover over a part of the page, for as long as the second half of a double tap may take. */
export function shield(place: string): void {
  const cover = document.body.appendChild(document.createElement('div'))
  cover.className = SHIELD
  cover.style.cssText = `position: fixed; z-index: var(--layer-top); ${place}`
  setTimeout(() => cover.remove(), DOUBLE_TAP_MS)
}

/**
 * For the time in which the page waits for another: it stays under the finger, and a second tap would open that page
 * twice, or close two. Whatever leads to another screen of the shell does it by itself.
 */
export function ignoreSecondTap(): void {
  shield('top: 0; left: 0; width: 100%; height: 100%')
}
