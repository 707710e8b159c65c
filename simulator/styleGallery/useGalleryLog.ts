import { onScopeDispose, shallowRef } from 'vue'
import { pathWithoutSecrets } from '../phone/shell/secrets'

const KEPT_LINES = 200

/** What the page on show tells its host and asks of the gateways, oldest first. */
export function useGalleryLog() {
  const lines = shallowRef<string[]>([])

  function write(...parts: unknown[]) {
    const texts = parts.map((part) => (typeof part === 'string' ? part : JSON.stringify(part)))
    lines.value = [...lines.value.slice(1 - KEPT_LINES), texts.filter(Boolean).join(' ')]
  }

  const plainFetch = window.fetch.bind(window)
  window.fetch = (input, init) => {
    const { pathname, search } = new URL(input instanceof Request ? input.url : input, location.href)
    // A request may leave while a widget is being set up, and must not redraw the gallery from there.
    queueMicrotask(() => write(init?.method ?? 'GET', pathWithoutSecrets(pathname + search), init?.body))
    return plainFetch(input, init)
  }
  onScopeDispose(() => (window.fetch = plainFetch))

  return { lines, write, clear: () => void (lines.value = []) }
}
