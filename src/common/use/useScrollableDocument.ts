import { onScopeDispose } from 'vue'

/**
 * Lets the whole document grow with its content and scroll, until the calling component is removed. On other
 * pages, only an area inside the page scrolls.
 */
export function useScrollableDocument(): void {
  const { classList } = document.documentElement
  classList.add('document-scroll')
  onScopeDispose(() => classList.remove('document-scroll'))
}
