import { ref, watch, type Ref } from 'vue'

/**
 * Returns whether a part of the element is visible on the screen, also inside scrolling areas. If you need to
 * know earlier that the element will soon be visible, pass a larger invisible element that surrounds it. (The
 * observer's `rootMargin` has no effect inside a scrolling area.)
 */
export function useInView(element: Readonly<Ref<Element | null>>, atFirst = false) {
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
