import { onScopeDispose } from 'vue'

/** Makes the browser ask the user before it reloads or closes a page with unsaved changes. */
export function useUnloadQuestion(isUnsaved: () => boolean): void {
  function ask(event: BeforeUnloadEvent) {
    if (!isUnsaved()) return
    event.preventDefault()
    // Older browsers only ask if this value is set.
    event.returnValue = true
  }
  addEventListener('beforeunload', ask)
  onScopeDispose(() => removeEventListener('beforeunload', ask))
}
