import { shallowReactive, type Component } from 'vue'
import type { OnAnswer } from '@/common/bridge/protocol'
import type { NextPageRequest } from '@/common/types/pages'

interface Opened {
  id: number
  /** Gets what the layer hands back; nothing when the user just left it. */
  onClose?: (result?: unknown) => void
}

export interface WebView extends Opened {
  kind: 'web'
  url: string
  /** A new one loads the page anew. */
  key: string
  /** What its opener asked for: parameters, identity, title. */
  request: NextPageRequest
  /** The page's window, once its frame is drawn. */
  window?: Window | null
  backHandlers: OnAnswer[]
  canGoBack: boolean
  nativeBar?: { title: string; buttons: { keyValue: string; wordStr?: string }[] }
}

export interface NativeScreen extends Opened {
  kind: 'native'
  /** Takes `props`, and raises `close` with its result. */
  component: Component
  props: object
}

export type Layer = WebView | NativeScreen

/** Everything that lies above the home screen, bottom first. */
export const stack = shallowReactive<Layer[]>([])

export const goHome = () => void stack.splice(0)

let lastId = 0
export const nextLayerId = () => ++lastId

export const webViews = () => stack.filter((layer) => layer.kind === 'web')

export function showScreen<Result>(component: Component, props: object, onClose?: (result?: Result) => void) {
  stack.push({ kind: 'native', id: nextLayerId(), component, props, onClose: onClose as Opened['onClose'] })
}
