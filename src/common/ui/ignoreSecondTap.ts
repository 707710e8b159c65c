const DOUBLE_TAP_MS = 500

/**
 * For the moment in which the shell is asked for another screen. The page stays under the finger until that screen
 * is there, and a second tap would open it twice, close two pages or send a second code. Also for the moment in
 * which other buttons take the place of the tapped one.
 */
export function ignoreSecondTap(): void {
  const cover = document.body.appendChild(document.createElement('div'))
  cover.style.cssText =
    'position: fixed; top: 0; left: 0; z-index: var(--layer-top); width: 100%; height: 100%'
  setTimeout(() => cover.remove(), DOUBLE_TAP_MS)
}
