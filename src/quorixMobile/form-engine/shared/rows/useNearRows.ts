import { onScopeDispose, shallowReactive, type Directive } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Which rows are near the screen. A row of cells can be as high as the screen, so each is judged alone, where a
 * long list goes by tens. A far row is an empty box of the height that it last had.
 */
export function useNearRows(nearAtFirst: number[]) {
  const near = shallowReactive(new Set(nearAtFirst))
  const heights = new Map<number, number>()
  const keys = new WeakMap<Element, number>()
  let observer: IntersectionObserver | undefined
  onScopeDispose(() => observer?.disconnect())

  function take({ target, isIntersecting }: IntersectionObserverEntry) {
    const key = keys.get(target)
    if (key === undefined) return
    if (isIntersecting) return void near.add(key)
    // A row in a hidden tab or a folded table measures nothing, and stays as it is.
    const height = near.has(key) && target.getBoundingClientRect().height
    if (!height) return
    heights.set(key, height)
    near.delete(key)
  }

  /** For the box of a row; the value is the row's key. */
  const vRow: Directive<Element, number> = {
    mounted(box, { value }) {
      observer ??= new IntersectionObserver((entries) => entries.forEach(take), {
        // An observer's margin holds only for its root, so that must be the area in which the rows scroll.
        root: scrollAreaAround(box),
        rootMargin: '100% 0px',
      })
      keys.set(box, value)
      observer.observe(box)
    },
    unmounted: (box) => observer?.unobserve(box),
  }

  return { near, vRow, heightOf: (key: number) => heights.get(key) }
}
