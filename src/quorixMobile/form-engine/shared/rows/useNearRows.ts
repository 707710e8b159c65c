import { onScopeDispose, shallowReactive, type Directive } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Finds out which rows of a table are near the screen. Each row is checked separately, because one row can be
 * as high as the screen. Far rows are replaced by an empty box with the height that the row had last.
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
    // A row in a hidden tab or in a collapsed table has no height to remember, so it stays rendered.
    const height = near.has(key) && target.getBoundingClientRect().height
    if (!height) return
    heights.set(key, height)
    near.delete(key)
  }

  /** The directive for the element of a row. Its value is the row's key. */
  const vRow: Directive<Element, number> = {
    mounted(box, { value }) {
      observer ??= new IntersectionObserver((entries) => entries.forEach(take), {
        // The margin only works if `root` is the element in which the rows scroll.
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
