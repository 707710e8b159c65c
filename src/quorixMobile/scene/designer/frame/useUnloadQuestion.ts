import { onScopeDispose } from 'vue'

/** The browser asks before it reloads or closes the page with something unsaved in it. */
export function useUnloadQuestion(isUnsaved: () => boolean) {
  function ask(event: BeforeUnloadEvent) {
    if (!isUnsaved()) return
    event.preventDefault()
    // Browsers of a few years ago ask for this alone.
    event.returnValue = true
  }
  addEventListener('beforeunload', ask)
  onScopeDispose(() => removeEventListener('beforeunload', ask))
}
