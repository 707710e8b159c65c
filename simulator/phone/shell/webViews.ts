import { shallowReactive } from 'vue'
import type { PageHandlers } from '@/common/bridge/protocol'
import type { NextPageRequest } from '@/common/types/pages'
import type { PhoneMessage, WebViewSetup } from '../../bridge/messages'
import { signedInUser } from './session'
import { settings } from './settings'
import { nextLayerId, stack, webViews, type WebView } from './stack'

const userAgents = {
  android: 'Mozilla/5.0 (Linux; Android 10; wv) AppleWebKit/537.36 Chrome/73.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 12_2 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148',
}

/** Frames of one origin would share their tab storage, so each open web view has a host name of its own. */
function freeOrigin() {
  for (let number = 1; ; number++) {
    const origin = `http://p${number}.localhost:${location.port}`
    if (!webViews().some(({ url }) => url.startsWith(origin))) return origin
  }
}

export function frameName({ key }: WebView): string {
  const setup: WebViewSetup = { key, userAgent: userAgents[settings.value.deviceType] }
  return JSON.stringify(setup)
}

/** Opens a path of this server, or a full address. */
export function openWebView(address: string, request: NextPageRequest = {}, onClose?: WebView['onClose']) {
  const view = shallowReactive<WebView>({
    kind: 'web',
    id: nextLayerId(),
    url: address.startsWith('/') ? freeOrigin() + address : address,
    key: crypto.randomUUID(),
    request,
    onClose,
    backHandlers: [],
    canGoBack: false,
    nativeBar: request.showNativeTop === '1' ? { title: request.typeName ?? '', buttons: [] } : undefined,
  })
  stack.push(view)
  return view
}

/**
 * Opens "/<module>/<route>", the short form that the launcher, the phone's address and journeys use.
 * A last segment ":token" becomes the token of whoever is signed in.
 */
export function openPath(path: string, request?: NextPageRequest) {
  const [, module = '', route = ''] = /^\/(\w*)\/?(.*)$/s.exec(path) ?? []
  const token = encodeURIComponent(signedInUser()?.token ?? '')
  openWebView(`/${module}/index.html#/${route.replace(/:token(?=\?|$)/, token)}`, request)
}

export const reload = (view: WebView) => void (view.key = crypto.randomUUID())

// Any origin: a page from the file system has none to name. Foreign pages get no answers, since none is heard.
export const post = (view: WebView, message: PhoneMessage) => view.window?.postMessage(message, '*')

/** Runs a handler that the page has registered. */
export const invoke = <Name extends keyof PageHandlers>(
  view: WebView,
  name: Name,
  value: PageHandlers[Name],
) => post(view, { kind: 'invoke', name, value })
