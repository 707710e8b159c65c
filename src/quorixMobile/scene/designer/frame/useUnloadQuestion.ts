import { onScopeDispose } from 'vue'

/** The browser asks before it reloads or closes the page with something unsaved in it. */
export function useUnloadQuestion(isUnsaved: () => boolean) {
  const ask = (event: BeforeUnloadEvent) => isUnsaved() && event.preventDefault()
  addEventListener('beforeunload', ask)
  onScopeDispose(() => removeEventListener('beforeunload', ask))
}
