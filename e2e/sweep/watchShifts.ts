export interface Shift {
  /** The browser's score: the part of the screen that has moved, multiplied by the distance. */
  score: number
  /** The elements that have moved, with their old and new positions in pixels. */
  moved: string[]
}

declare global {
  interface Window {
    takeShifts(): Shift[]
  }
}

/** TypeScript does not know this browser interface yet. */
interface LayoutShift extends PerformanceEntry {
  value: number
  hadRecentInput: boolean
  sources: { node?: Node; previousRect: DOMRectReadOnly; currentRect: DOMRectReadOnly }[]
}

/**
 * Records everything that moves on the page after it was displayed, unless the user has caused it. The
 * function is sent to the browser as text and runs before the page's scripts, so it must not use anything
 * from outside its own body.
 */
export function watchShifts() {
  const shifts: Shift[] = []

  function describe({ node, previousRect: from, currentRect: to }: LayoutShift['sources'][number]) {
    const element = node instanceof Element ? node : node?.parentElement
    const name = element ? [element.localName, ...element.classList].join('.') : 'something'
    const text = node?.textContent?.trim().slice(0, 12)
    return `${name} "${text}" from ${from.x},${from.y} to ${to.x},${to.y}`
  }

  const note = (entries: PerformanceEntryList) => {
    for (const { value, hadRecentInput, sources } of entries as LayoutShift[])
      if (!hadRecentInput) shifts.push({ score: value, moved: sources.map(describe) })
  }
  const observer = new PerformanceObserver((list) => note(list.getEntries()))
  observer.observe({ type: 'layout-shift', buffered: true })

  window.takeShifts = () => {
    note(observer.takeRecords())
    return shifts.splice(0)
  }
}
