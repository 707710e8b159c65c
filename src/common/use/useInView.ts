import { ref, watch, type Ref } from 'vue'

/**
 * Returns whether any part of the element is visible on the screen. This also works inside a scrolling area.
 * To load content shortly before it becomes visible, put a larger, invisible element around the content and
 * pass that element. (The observer's `rootMargin` has no effect inside a scrolling area.)
 */
export function useInView(element: Readonly<Ref<Element | null>>, atFirst = false): Ref<boolean, boolean> {
  const isInView = ref(atFirst)

  watch(
    element,
    (target, _, onCleanup) => {
      if (!target) return
      const observer = new IntersectionObserver((entries) => {
        for (const entry of entries) isInView.value = entry.isIntersecting
      })
      observer.observe(target)
      onCleanup(() => {
        observer.disconnect()
        isInView.value = atFirst
      })
    },
    { flush: 'post' },
  )

  return isInView
}
