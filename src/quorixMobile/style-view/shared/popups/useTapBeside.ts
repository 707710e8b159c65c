import { watch, type Ref } from 'vue'

/**
 * Tells of a tap on the page beside `element`, which still does what it would. Panels and sheets hang from the
 * body and are no part of that page.
 */
export function useTapBeside(element: Readonly<Ref<Element | null>>, isOn: Ref<boolean>, tell: () => void) {
  function notice({ target }: Event) {
    if (!element.value?.contains(target as Node)) tell()
  }

  watch(isOn, (listens, _, onCleanup) => {
    const page = listens ? element.value?.closest('body > *') : undefined
    page?.addEventListener('click', notice, true)
    onCleanup(() => page?.removeEventListener('click', notice, true))
  })
}
