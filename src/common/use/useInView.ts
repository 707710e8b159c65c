import { ref, watch, type Ref } from 'vue'

/**
 * Whether a part of the element is on the screen, through all scrolling areas around it. To hear of it earlier,
 * watch an invisible element that reaches out further: the observer's own margin ends at the first such area.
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
