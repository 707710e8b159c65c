/**
 * Shows a message that disappears after a few seconds. If the user is in another app or on a page that covers this
 * one, waits until they return, so that they can read it.
 */
export function whenVisible(show: () => void): void {
  if (document.hidden) document.addEventListener('visibilitychange', show, { once: true })
  else show()
}
