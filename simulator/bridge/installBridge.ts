import type { OnAnswer, ShellChannel } from '@/common/bridge/protocol'
import type { PageMessage, PhoneMessage } from './messages'

/**
 * Puts the shell's channel into a page. The server writes this function's text into the page, so it may use
 * nothing from outside its own body.
 */
export function installBridge(phoneUrl: string) {
  const phoneOrigin = new URL(phoneUrl).origin
  const answerHandlers = new Map<number, OnAnswer>()
  const pageHandlers = new Map<string, (value: never) => void>()
  let isOnline = true

  // In a tab of its own the page carries the phone, unseen until that has a screen to show.
  const overlay = window.parent === window ? document.createElement('iframe') : undefined
  let waiting: PageMessage[] | undefined = overlay && []
  if (overlay) {
    overlay.src = `${phoneUrl}?overlay`
    overlay.allow = 'camera *; clipboard-write *'
    overlay.style.cssText =
      'position:fixed;top:0;width:100%;height:100%;border:0;z-index:99999;pointer-events:none'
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
  // Late, so that the tap that took the focus away ends before the page grows under it.
  document.addEventListener('focusout', () => setTimeout(reportTyping, 200))
  // A page for the desktop alone, which says so, has no back button.
  document.addEventListener('keydown', ({ key }) => {
    if (key === 'Escape' && !('desktop' in document.documentElement.dataset)) send({ kind: 'backKey' })
  })

  // A reloaded page must not take the answers that were meant for the one before it.
  let lastCallId = Date.now() * 1000
  const channel: ShellChannel = {
    callHandler(name, payload, onAnswer) {
      const callId = onAnswer && ++lastCallId
      if (callId) answerHandlers.set(callId, onAnswer)
      // A real bridge carries JSON: functions and reactive wrappers do not arrive.
      send(JSON.parse(JSON.stringify({ kind: 'call', name, payload, callId })) as PageMessage)
    },
    registerHandler: (name, handler) => void pageHandlers.set(name, handler),
  }
  Object.assign(window, { NativeShellBridge: channel })
  send({ kind: 'started' })
  document.dispatchEvent(new Event('NativeShellBridgeReady'))
}
