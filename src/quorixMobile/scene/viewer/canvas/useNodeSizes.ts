import { shallowReactive, type Directive } from 'vue'
import { $erd } from '@/quorixMobile/foundation/layout/sizeWatcher'
import type { CanvasSize } from '../../core/viewport'

/** The sizes of drawn boxes by their keys, without the zoom. A hidden box keeps the size that it had. */
export function useNodeSizes() {
  const sizes = shallowReactive(new Map<string, CanvasSize>())
  const keys = new WeakMap<HTMLElement, string>()

  function measure(element: HTMLElement) {
    const { offsetWidth: width, offsetHeight: height } = element
    const key = keys.get(element)
    const known = key === undefined || !width ? undefined : (sizes.get(key) ?? { width: 0, height: 0 })
    if (key === undefined || !known) return
    if (known.width !== width || known.height !== height) sizes.set(key, { width, height })
  }

  /** A directive with the box's key. On a component it would draw that again with each change of the layer. */
  const sized: Directive<HTMLElement, string> = {
    mounted(element, { value }) {
      keys.set(element, value)
      // At once: the diagram is placed by it before anything is seen.
      measure(element)
      $erd.listenTo(element, measure)
    },
    beforeUnmount(element, { value }) {
      $erd.removeListener(element, measure)
      sizes.delete(value)
    },
  }

  return { sizes, sized }
}
