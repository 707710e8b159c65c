export interface Shift {
  /** As the browser counts it: how much of the screen moved, times how far. */
  score: number
  /** What moved, and by how many pixels. */
  moved: string[]
}

declare global {
  interface Window {
    takeShifts(): Shift[]
  }
}

/** Not yet among the browser's types. */
interface LayoutShift extends PerformanceEntry {
  value: number
  hadRecentInput: boolean
  sources: { node?: Node; previousRect: DOMRectReadOnly; currentRect: DOMRectReadOnly }[]
}

/**
 * Notes what the page moves by itself after it has been drawn. The browser gets this function's text before any
 * script of the page, so it may use nothing from outside its own body.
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
