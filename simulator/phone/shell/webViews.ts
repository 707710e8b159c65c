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

/**
 * Returns an origin that no open web view uses. Frames with the same origin would share their session
 * storage, so each web view gets its own host name.
 */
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

/** Returns the fields of a request that opens a new page with the identity and the unit of the given web view. */
export const unitOf = ({ request: { identityId, enterpriseId } }: WebView): NextPageRequest => ({
  identityId,
  enterpriseId,
})

/** Opens a web page. The address is a path on this server or a full URL. */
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
 * Opens a page by its short address "/<module>/<route>". The home screen, the phone's own address and the
 * end-to-end tests use this form. If the route ends in ":token", this part is replaced by the token of the
 * signed-in user.
 */
export function openPath(moduleRoute: string, request?: NextPageRequest): void {
  const [, module = '', route = ''] = /^\/(\w*)\/?(.*)$/s.exec(moduleRoute) ?? []
  const token = encodeURIComponent(signedInUser()?.token ?? '')
  openWebView(`/${module}/index.html#/${route.replace(/:token(?=\?|$)/, token)}`, request)
}

export const reload = (view: WebView) => void (view.key = crypto.randomUUID())

// Sends a message to a page. `'*'` allows every origin, because pages from the file system have no usable
// origin. Foreign pages get no responses, because the phone ignores their calls.
export const post = (view: WebView, message: PhoneMessage) => view.window?.postMessage(message, '*')

/** Calls a function that the page has registered. */
export const invoke = <Name extends keyof PageHandlers>(
  view: WebView,
  name: Name,
  value: PageHandlers[Name],
) => post(view, { kind: 'invoke', name, value })
