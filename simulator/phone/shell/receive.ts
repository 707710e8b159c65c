import { readJson } from '@/common/json'
import type { PageMessage } from '../../bridge/messages'
import { customKeys, handlers } from '../handlers'
import type { AnyHandler } from '../handlers/types'
import { pressBack } from './backButton'
import { logCall } from './callLog'
import { setTyping } from './keyboard'
import { settings } from './settings'
import { webViews, type WebView } from './stack'
import { post } from './webViews'

/** The origins of pages from this computer, either from a local server or from the file system. */
const OWN_ORIGIN = /^(http:\/\/((p\d+\.)?localhost|127\.0\.0\.1):\d+|file:\/\/|null)$/

function answerCall(view: WebView, { name, payload: sent, callId }: PageMessage & { kind: 'call' }) {
  const payload = readJson(sent)
  const isCustom = name === 'myNativeCustomKey'
  const key = isCustom ? (payload as { type: string }).type : name
  logCall(key, payload)

  const answer = (value?: unknown) => {
    const text = typeof value === 'string' ? value : (JSON.stringify(value) ?? '')
    if (callId) post(view, { kind: 'answer', callId, answer: text })
  }
  // If the simulator does not know the name, the page gets no response. The native app behaves the same.
  const table = (isCustom ? customKeys : handlers) as Record<string, AnyHandler>
  if (Object.hasOwn(table, key)) void table[key]?.(payload as never, answer, view)
}

export function receive({ source, origin, data: message }: MessageEvent<PageMessage>): void {
  const view = webViews().find((candidate) => candidate.window === source)
  // A page from a foreign origin cannot use the bridge, even if it is open in a web view.
  if (!view || !OWN_ORIGIN.test(origin)) return

  switch (message.kind) {
    case 'started':
      Object.assign(view, { backHandlers: [], canGoBack: false })
      setTyping(view, false)
      return post(view, { kind: 'network', isOnline: settings.value.isOnline })
    case 'call':
      return answerCall(view, message)
    case 'history':
      return void (view.canGoBack = message.canGoBack)
    case 'typing':
      return setTyping(view, message.isTyping)
    case 'backKey':
      return pressBack()
  }
}
