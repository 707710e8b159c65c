import { watch, type Ref } from 'vue'

/**
 * Calls `tell` when the user taps the page outside `element`. The tap still has its normal effect. Taps on
 * panels and sheets do not count, because these are rendered in the body and not in the page.
 */
export function useTapBeside(
  element: Readonly<Ref<Element | null>>,
  isOn: Ref<boolean>,
  tell: () => void,
): void {
  function notice({ target }: Event) {
    if (!element.value?.contains(target as Node)) tell()
  }

  watch(isOn, (listens, _, onCleanup) => {
    const page = listens ? element.value?.closest('body > *') : undefined
    page?.addEventListener('click', notice, true)
    onCleanup(() => page?.removeEventListener('click', notice, true))
  })
}
