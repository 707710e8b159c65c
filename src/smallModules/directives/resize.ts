import type { Directive } from 'vue'

const SETTLE_MS = 500

type Resizable = { resize(): void } | null | undefined
const watchers = new WeakMap<Element, { target: Resizable; stop(): void }>()

/**
 * Calls `resize()` of the directive's value when the width of the element changes. Waits until the width has
 * been stable for half a second.
 */
export const resizeDirective: Directive<HTMLElement, Resizable> = {
  mounted(element, { value }) {
    let width = element.clientWidth
    let timer: ReturnType<typeof setTimeout> | undefined

    function measure() {
      if (element.clientWidth === width) return
      width = element.clientWidth
      clearTimeout(timer)
      if (width) timer = setTimeout(() => watchers.get(element)?.target?.resize(), SETTLE_MS)
    }

    // iOS supports `ResizeObserver` only since version 13.4. On older versions, a new width is only noticed
    // when the phone is rotated.
    const observer = typeof ResizeObserver === 'undefined' ? undefined : new ResizeObserver(measure)
    observer?.observe(element)
    window.addEventListener('resize', measure)

    function stop() {
      clearTimeout(timer)
      observer?.disconnect()
      window.removeEventListener('resize', measure)
    }
    watchers.set(element, { target: value, stop })
  },
  updated(element, { value }) {
    const watcher = watchers.get(element)
    if (watcher) watcher.target = value
  },
  unmounted: (element) => watchers.get(element)?.stop(),
}
