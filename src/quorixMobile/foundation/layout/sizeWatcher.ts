type Listener = (element: HTMLElement) => void

const POLL_MS = 200
const stops = new WeakMap<HTMLElement, Map<Listener, () => void>>()

function watchSize(element: HTMLElement, onChange: () => void): () => void {
  if (typeof ResizeObserver !== 'undefined') {
    const observer = new ResizeObserver(onChange)
    observer.observe(element)
    return () => observer.disconnect()
  }
  // iOS has no `ResizeObserver` before version 13.4. There, a timer checks the size regularly.
  let size = ''
  const timer = setInterval(() => {
    const before = size
    size = `${element.offsetWidth}x${element.offsetHeight}`
    if (size !== before) onChange()
  }, POLL_MS)
  return () => clearInterval(timer)
}

/** Calls a listener once at the start, and again whenever the size of an element changes. */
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
