import type { CustomKeys, ShellRequests } from '@/common/bridge/protocol'
import type { WebView } from '../shell/stack'

/** Sends a response to the page. Any value except text is converted to JSON. */
export type Answer = (value?: unknown) => void

type Handler<Payload> = (payload: Payload, answer: Answer, view: WebView) => unknown
export type AnyHandler = Handler<never>

/**
 * The functions that a page can call, by name. A page may send the payload as JSON text. The handler gets the
 * parsed value.
 */
export type Handlers = {
  [Name in Exclude<keyof ShellRequests, 'myNativeCustomKey'>]: Handler<Exclude<ShellRequests[Name], string>>
}
export type CustomKeyHandlers = { [Key in keyof CustomKeys]: Handler<CustomKeys[Key]> }
