import { onScopeDispose } from 'vue'

/** While the calling page lives, the document grows with its content and scrolls as a whole. */
export function useDocumentScroll(): void {
  const { classList } = document.documentElement
  classList.add('document-scroll')
  onScopeDispose(() => classList.remove('document-scroll'))
}
