import { onScopeDispose, shallowReactive, type Directive } from 'vue'

/**
 * Which rows are near the screen. A row of cells can be as high as the screen, so each is judged alone, and by
 * one observer for all. A far row is an empty box of the height that it last had.
 */
export function useNearRows(nearAtFirst: number[]) {
  const near = shallowReactive(new Set(nearAtFirst))
  const heights = new Map<number, number>()
  const keys = new WeakMap<Element, number>()

  function take({ target, isIntersecting }: IntersectionObserverEntry) {
    const key = keys.get(target)
    if (key === undefined) return
    if (isIntersecting) return void near.add(key)
    // A row in a hidden tab or a folded table measures nothing, and stays as it is.
    const height = near.has(key) && target.parentElement?.offsetHeight
    if (!height) return
    heights.set(key, height)
    near.delete(key)
  }

  const observer = new IntersectionObserver((entries) => entries.forEach(take))
  onScopeDispose(() => observer.disconnect())

  /** For an invisible child of the row's box that reaches out beyond it; the value is the row's key. */
  const vReach: Directive<Element, number> = {
    mounted(element, { value }) {
      keys.set(element, value)
      observer.observe(element)
    },
    unmounted: (element) => observer.unobserve(element),
  }

  return { near, vReach, heightOf: (key: number) => heights.get(key) }
}
