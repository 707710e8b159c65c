import { shallowReactive, type Component } from 'vue'
import type { OnAnswer } from '@/common/bridge/protocol'
import type { NextPageRequest } from '@/common/types/pages'

interface Opened {
  id: number
  /**
   * Called when this layer is closed. Receives the result, or undefined if the user has left without a
   * result.
   * Not called if a layer below this one is closed, or if the phone returns to the home screen.
   */
  onClose?: (result?: unknown) => void
}

export interface WebView extends Opened {
  kind: 'web'
  url: string
  /** When this key changes, the page is reloaded. */
  key: string
  /** The request that has opened the page. It contains parameters, the identity and the title. */
  request: NextPageRequest
  /** The window of the page. Undefined until its frame is rendered. */
  window?: Window | null
  backHandlers: OnAnswer[]
  canGoBack: boolean
  nativeBar?: { title: string; buttons: { keyValue: string; wordStr?: string }[] }
}

export interface NativeScreen extends Opened {
  kind: 'native'
  /** Receives `props`, and emits `close` with its result. */
  component: Component
  props: object
}

export type Layer = WebView | NativeScreen

/** All web views and native screens above the home screen, the lowest first. */
export const stack = shallowReactive<Layer[]>([])

/** Closes all pages and native screens, so that the home screen is visible. */
export const goHome = () => void stack.splice(0)

let lastId = 0
export const nextLayerId = (): number => ++lastId

export const webViews = (): WebView[] => stack.filter((layer) => layer.kind === 'web')

/** Opens a native screen. `onClose` receives its result. */
export function showScreen<Result>(
  component: Component,
  props: object,
  onClose?: (result?: Result) => void,
): void {
  stack.push({ kind: 'native', id: nextLayerId(), component, props, onClose: onClose as Opened['onClose'] })
}
