import type { PageMessage, WebViewSetup } from './messages'

/**
 * Gives a frame of the phone what a web view has of its own: user agent, tab storage and history. The server
 * writes this function's text into the page, so it may use nothing from outside its own body.
 */
export function actAsWebView(phoneUrl: string) {
  if (window.parent === window || !window.name.startsWith('{"key"')) return
  const { key, userAgent } = JSON.parse(window.name) as WebViewSetup
  Object.defineProperty(navigator, 'userAgent', { value: userAgent })

  // The host name served another web view before.
  if (sessionStorage.getItem('simulator.webView') !== key) sessionStorage.clear()
  sessionStorage.setItem('simulator.webView', key)

  // All frames of a tab share one history, in which a step back could move another page, or none.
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
