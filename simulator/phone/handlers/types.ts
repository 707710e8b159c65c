import type { CustomKeys, ShellRequests } from '@/common/bridge/protocol'
import type { WebView } from '../shell/stack'

/** Answers the page; anything but a text goes as JSON. */
export type Answer = (value?: unknown) => void

type Handler<Payload> = (payload: Payload, answer: Answer, view: WebView) => unknown
export type AnyHandler = Handler<never>

/** A payload that came as JSON text has been parsed by now. */
export type Handlers = {
  [Name in Exclude<keyof ShellRequests, 'myNativeCustomKey'>]: Handler<Exclude<ShellRequests[Name], string>>
}
export type CustomKeyHandlers = { [Key in keyof CustomKeys]: Handler<CustomKeys[Key]> }
