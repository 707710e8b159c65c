import { isOnShield, ignoreSecondTapHere } from '../doubleTaps'

/** An old web view sends the `click` of a tap up to 300 ms after the finger has left the screen. */
const CLICK_DELAY_MS = 350

/**
 * Adds listeners to the document that run before the listeners of the tapped element. Returns a function that
 * removes them.
 */
function capture(listeners: Record<string, (event: Event) => void>): () => void {
  const entries = Object.entries(listeners)
  for (const [name, listener] of entries) document.addEventListener(name, listener, true)
  return () => entries.forEach(([name, listener]) => document.removeEventListener(name, listener, true))
}

function swallow(click: Event) {
  click.stopPropagation()
  click.preventDefault()
}

/**
 * Suppresses the click that follows this press. If no click follows, because the press was a swipe, the
 * listener is removed after a short time. Otherwise it would suppress the user's next tap.
 */
function swallowClickOf(press: Event) {
  const stopSoon = () => setTimeout(() => stop(), CLICK_DELAY_MS)
  const stop = capture({
    click(click) {
      swallow(click)
      stop()
    },
    touchstart(touch) {
      if (touch !== press) stop()
    },
    touchcancel: () => stop(),
    touchend: stopSoon,
    mouseup: stopSoon,
  })
}

/**
 * Waits until the user presses outside an element, and then calls `tell` once. This press does nothing else:
 * for example, it does not press a button. If the user has just opened the element with a double tap, the
 * second tap is ignored. Returns a function that removes the listeners.
 */
export function swallowNextOutsidePress(element: () => Element | undefined, tell: () => void): () => void {
  ignoreSecondTapHere()
  function notice(event: Event) {
    if (element()?.contains(event.target as Node) || isOnShield(event)) return
    stop()
    if (event.type === 'click') swallow(event)
    else swallowClickOf(event)
    tell()
  }
  const stop = capture({ touchstart: notice, mousedown: notice, click: notice })
  return stop
}
