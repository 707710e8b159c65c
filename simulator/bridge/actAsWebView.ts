import type { PageMessage, WebViewSetup } from './messages'

/**
 * Makes an iframe of the simulated phone behave like a web view of the native app, with its own user agent,
 * session storage and history. The server inserts the text of this function into the page, so the function
 * must not use anything from outside its own body.
 */
export function actAsWebView(phoneUrl: string): void {
  if (window.parent === window || !window.name.startsWith('{"key"')) return
  const { key, userAgent } = JSON.parse(window.name) as WebViewSetup
  Object.defineProperty(navigator, 'userAgent', { value: userAgent })

  // Clears the session storage for a new web view. Another web view with the same host name may have left
  // data in it.
  if (sessionStorage.getItem('simulator.webView') !== key) sessionStorage.clear()
  sessionStorage.setItem('simulator.webView', key)

  // All frames of a browser tab share one history, so `history.back()` could change another frame instead of
  // this one. This frame therefore keeps its own list of history entries.
  const replaceState = history.replaceState.bind(history)
  const current = () => ({ state: history.state as unknown, url: location.href })
  const entries = [current()]
  let position = 0
  function moveTo(next: number, state: unknown, url?: string | URL | null) {
    entries[position] = current()
    position = next
    replaceState(state, '', url)
    const message: PageMessage = { kind: 'history', canGoBack: position > 0 }
    window.parent.postMessage(message, new URL(phoneUrl).origin)
  }
  Object.defineProperty(history, 'length', { get: () => entries.length })
  history.pushState = (state, _, url) => {
    moveTo(position + 1, state, url)
    entries.splice(position, Infinity, current())
  }
  history.go = (steps = 0) => {
    if (!steps) return location.reload()
    setTimeout(() => {
      const entry = entries[position + steps]
      if (!entry) return
      moveTo(position + steps, entry.state, entry.url)
      window.dispatchEvent(new PopStateEvent('popstate', { state: entry.state }))
    })
  }
  history.back = () => history.go(-1)
  history.forward = () => history.go(1)

  const style = document.createElement('style')
  style.textContent = '* { scrollbar-width: none }'
  document.head.append(style)
}
