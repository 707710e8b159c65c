import type { OnAnswer, ShellChannel } from '@/common/bridge/protocol'
import type { PageMessage, PhoneMessage } from './messages'

/**
 * Adds `NativeShellBridge` to a page, the object through which the page talks to the native app. The server
 * inserts the text of this function into the page, so the function must not use anything from outside its own
 * body.
 */
export function installBridge(phoneUrl: string): void {
  const phoneOrigin = new URL(phoneUrl).origin
  const answerHandlers = new Map<number, OnAnswer>()
  const pageHandlers = new Map<string, (value: never) => void>()
  let isOnline = true

  // A page can also be opened in its own browser tab, without the simulated phone around it. The page then
  // loads the phone in a transparent frame on top of itself. The frame becomes visible when the phone has a
  // screen to show.
  const overlay = window.parent === window ? document.createElement('iframe') : undefined
  /** Messages that are sent once the overlay is ready. Undefined if messages can be sent immediately. */
  let waiting: PageMessage[] | undefined = overlay && []
  if (overlay) {
    overlay.src = `${phoneUrl}?overlay`
    overlay.allow = 'camera *; clipboard-write *'
    overlay.style.cssText =
      'position:fixed;top:0;width:100%;height:100%;border:0;z-index:99999000;pointer-events:none'
    document.documentElement.append(overlay)
  }
  const phone = () => overlay?.contentWindow ?? window.parent
  const send = (message: PageMessage) =>
    waiting ? void waiting.push(message) : phone().postMessage(message, phoneOrigin)

  function receive(message: PhoneMessage) {
    switch (message.kind) {
      case 'answer':
        return answerHandlers.get(message.callId)?.(message.answer)
      case 'invoke':
        return pageHandlers.get(message.name)?.(message.value as never)
      case 'network':
        if (isOnline === message.isOnline) return
        isOnline = message.isOnline
        return window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'))
      case 'goBack':
        return history.back()
      case 'blur':
        return (document.activeElement as HTMLElement | null)?.blur()
      case 'cover':
        return overlay?.style.setProperty('pointer-events', message.isCovered ? 'auto' : 'none')
      case 'listening': {
        const unsent = waiting
        waiting = undefined
        return unsent?.forEach(send)
      }
    }
  }
  window.addEventListener('message', (event: MessageEvent<PhoneMessage>) => {
    if (event.source === phone()) receive(event.data)
  })

  const browserOnLine = () => Reflect.get(Navigator.prototype, 'onLine', navigator)
  Object.defineProperty(navigator, 'onLine', { get: () => isOnline && browserOnLine() })

  const typedInto = 'textarea, [contenteditable=true], input:not([type=checkbox], [type=radio], [type=file])'
  const reportTyping = () => {
    const field = document.activeElement
    send({ kind: 'typing', isTyping: Boolean(field?.matches(typedInto) && !field.matches('[readonly]')) })
  }
  document.addEventListener('focusin', reportTyping)
  // Waits until the tap that removed the focus has ended. Otherwise, the simulated keyboard would close
  // during the tap. The page would change its height, and the tap could hit another element.
  document.addEventListener('focusout', () => setTimeout(reportTyping, 200))
  // The Escape key simulates the phone's back button. A page that is only for the desktop (marked with
  // `data-desktop`) has no back button.
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && !('desktop' in document.documentElement.dataset)) send({ kind: 'backKey' })
  })

  // The ids of calls start with the current time. Otherwise a reloaded page could use the same ids again, and
  // receive responses that were meant for the page before the reload.
  let lastCallId = Date.now() * 1000
  const channel: ShellChannel = {
    callHandler(name, payload, onAnswer) {
      const callId = onAnswer && ++lastCallId
      if (callId) answerHandlers.set(callId, onAnswer)
      // Converts the message to JSON and back. Functions and reactive proxies get lost in this way, as they
      // do in a real bridge.
      send(JSON.parse(JSON.stringify({ kind: 'call', name, payload, callId })) as PageMessage)
    },
    registerHandler: (name, handler) => void pageHandlers.set(name, handler),
  }
  Object.assign(window, { NativeShellBridge: channel })
  send({ kind: 'started' })
  document.dispatchEvent(new Event('NativeShellBridgeReady'))
}
