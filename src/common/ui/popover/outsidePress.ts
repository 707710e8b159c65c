import { isOnShield, shieldThisTap } from '../watchTaps'

/** An old web view sends a tap's click up to 300 ms after the finger has left. */
const CLICK_DELAY_MS = 350

/** Listens on the whole page, before an event reaches its target. Gives the way to stop. */
function capture(listeners: Record<string, (event: Event) => void>): () => void {
  const entries = Object.entries(listeners)
  for (const [name, listener] of entries) document.addEventListener(name, listener, true)
  return () => entries.forEach(([name, listener]) => document.removeEventListener(name, listener, true))
}

function swallow(click: Event) {
  click.stopPropagation()
  click.preventDefault()
}

/** Swallows the click that this press ends in. A swipe ends in none, and must not cost the next tap. */
function swallowClickOf(press: Event) {
  const stopSoon = () => setTimeout(() => stop(), CLICK_DELAY_MS)
  const stop = capture({
    click(click) {
      swallow(click)
      stop()
    },
    touchstart: (touch) => touch !== press && stop(),
    touchcancel: () => stop(),
    touchend: stopSoon,
    mouseup: stopSoon,
  })
}

/**
 * Tells of the first press outside an element; that press does nothing else. Gives the way to stop waiting. The second
 * half of the double tap that opened the element is none.
 */
export function onOutsidePress(element: () => Element | undefined, tell: () => void): () => void {
  shieldThisTap()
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
