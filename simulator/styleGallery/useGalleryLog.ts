import { onScopeDispose, shallowRef } from 'vue'
import { pathWithoutCodes } from '../phone/shell/secrets'

const KEPT_LINES = 200

/** Logs the callbacks of the displayed page and its requests to the gateways, oldest first. */
export function useGalleryLog() {
  const lines = shallowRef<string[]>([])

  function write(...parts: unknown[]) {
    const texts = parts.map((part) => (typeof part === 'string' ? part : JSON.stringify(part)))
    lines.value = [...lines.value.slice(1 - KEPT_LINES), texts.filter(Boolean).join(' ')]
  }

  const plainFetch = window.fetch.bind(window)
  window.fetch = (input, init) => {
    const { pathname, search } = new URL(input instanceof Request ? input.url : input, location.href)
    // Adds the line a moment later, because a widget may send this request while it is being created. If the
    // log changed at that moment, the gallery would be rendered again.
    queueMicrotask(() => write(init?.method ?? 'GET', pathWithoutCodes(pathname + search), init?.body))
    return plainFetch(input, init)
  }
  onScopeDispose(() => (window.fetch = plainFetch))

  return { lines, write, clear: () => void (lines.value = []) }
}
