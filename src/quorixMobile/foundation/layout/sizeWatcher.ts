type Listener = (element: HTMLElement) => void

const POLL_MS = 200
const stops = new WeakMap<HTMLElement, Map<Listener, () => void>>()

function watchSize(element: HTMLElement, onChange: () => void): () => void {
  if (typeof ResizeObserver !== 'undefined') {
    const observer = new ResizeObserver(onChange)
    observer.observe(element)
    return () => observer.disconnect()
  }
  // Before version 13.4, iOS has no `ResizeObserver`. On these phones, a timer checks the size regularly.
  let size = ''
  const timer = setInterval(() => {
    const before = size
    size = `${element.offsetWidth}x${element.offsetHeight}`
    if (size !== before) onChange()
  }, POLL_MS)
  return () => clearInterval(timer)
}

/** Calls a listener whenever the size of an element changes, and once at the start. */
export const $erd = {
  listenTo(element: HTMLElement, listener: Listener): void {
    $erd.removeListener(element, listener)
    const ofElement = stops.get(element) ?? new Map<Listener, () => void>()
    ofElement.set(
      listener,
      watchSize(element, () => listener(element)),
    )
    stops.set(element, ofElement)
  },

  removeListener(element: HTMLElement, listener: Listener): void {
    stops.get(element)?.get(listener)?.()
    stops.get(element)?.delete(listener)
  },
}
