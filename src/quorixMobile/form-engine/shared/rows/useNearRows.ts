import { onScopeDispose, shallowReactive, type Directive } from 'vue'
import { scrollAreaAround } from '@/common/ui/scrollArea'

/**
 * Finds out which rows of a long table are near the screen. Only these rows need to be rendered. All other
 * rows can be replaced by empty boxes. `heightOf` returns the height of such a box: the height that the row
 * had when it was last rendered.
 */
export function useNearRows(keysNearAtFirst: number[]) {
  const near = shallowReactive(new Set(keysNearAtFirst))
  const heights = new Map<number, number>()
  const keys = new WeakMap<Element, number>()
  let observer: IntersectionObserver | undefined
  onScopeDispose(() => observer?.disconnect())

  function take({ target, isIntersecting }: IntersectionObserverEntry) {
    const key = keys.get(target)
    if (key === undefined) return
    if (isIntersecting) return void near.add(key)
    // If the row is in a hidden tab or a collapsed table, its height cannot be measured. So it stays
    // rendered.
    const height = near.has(key) && target.getBoundingClientRect().height
    if (!height) return
    heights.set(key, height)
    near.delete(key)
  }

  /** Put this directive on the element of each row, with the key of the row as its value. */
  const vRow: Directive<Element, number> = {
    mounted(box, { value }) {
      observer ??= new IntersectionObserver((entries) => entries.forEach(take), {
        // `rootMargin` only works if `root` is the element in which the user scrolls the rows.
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
