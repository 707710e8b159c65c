// What callers and designers' scripts write to open a window. The names are theirs.
import type { Placement } from '@floating-ui/dom'
import type { Component } from 'vue'
import type { Size } from './placement'

/** Gives the component, now or later. */
type Loader = () => Promise<{ default: Component }>
/** Is called with a function that takes the component. */
type CallbackLoader = (take: (component: Component) => void) => void

export interface LayerContent {
  /** The view, or with `async` its loader. */
  content: Component | Loader | CallbackLoader
  /** Who opened the window. The content finds it in `lyoption`; better hand it functions in `data`. */
  parent?: unknown
  /** The content's properties. */
  data?: Record<string, unknown>
  /** Event name to handler. */
  listeners?: Record<string, (...values: never[]) => void>
}

export interface HeaderIcon {
  config: { tip?: string; placement?: Placement; class?: string; text?: string }
  params?: unknown
  callback: (params?: unknown) => void
}

export const MODAL = 0
export const IFRAME = 1
export const POPOVER = 2

/** Completed in place by `open`, and the window's state from then on. */
export interface LayerOptions {
  id?: string
  type?: typeof MODAL | typeof IFRAME | typeof POPOVER
  title?: string
  /** The address of the page, for an embedded one. */
  content?: LayerContent | string
  area?: Size[]
  offset?: 'auto' | [along: number, away: number]
  maxmin?: boolean
  shade?: boolean
  shadeClose?: boolean
  /** The Escape key closes it. */
  escClose?: boolean
  cancel?: (() => void) | ''
  /** False hides the page's scroll bar. */
  scrollbar?: boolean
  resize?: boolean
  dragHandle?: string
  top?: Size
  left?: Size
  bottom?: Size
  right?: Size
  showHeader?: boolean
  async?: boolean
  /** "1" for a loader that gives a promise, "2" for one that is handed a function. */
  asyncType?: string
  customClass?: string
  customShadeClass?: string
  layerAuto?: boolean
  direction?: string
  rightIcon?: HeaderIcon[]
  placement?: Placement
  preventOverflowOrder?: string | string[]
  getContainer?: string | Element | (() => Element | null | undefined)
  showArrow?: boolean
  transitionName?: string
  transitionAppear?: boolean
  /** Set by `open`, as all below. */
  shadeIndex?: number
  zIndex?: number
  layer?: object
  /** The element that a popover hangs from. */
  anchor?: Element
}

const defaults = () => ({
  type: MODAL as NonNullable<LayerOptions['type']>,
  title: '信息',
  content: '' as LayerContent | string,
  area: ['90%', '90%'] as Size[],
  offset: 'auto' as NonNullable<LayerOptions['offset']>,
  maxmin: false,
  shade: true,
  shadeClose: false,
  escClose: false,
  cancel: '' as (() => void) | '',
  scrollbar: false,
  resize: false,
  dragHandle: '.el-layer-header',
  top: '' as Size,
  left: '' as Size,
  bottom: '' as Size,
  right: '' as Size,
  showHeader: true,
  async: false,
  asyncType: '1',
  customClass: '',
  customShadeClass: '',
  layerAuto: true,
  direction: 'base',
  rightIcon: [] as HeaderIcon[],
  placement: 'right' as Placement,
  preventOverflowOrder: ['top', 'bottom', 'left', 'right'] as string | string[],
  getContainer: '' as NonNullable<LayerOptions['getContainer']>,
  showArrow: true,
  transitionName: 'fade-in-linear',
})

export type SettledOptions = LayerOptions & ReturnType<typeof defaults> & { id: string }

/** Writes into the caller's record: scripts read the window's state from it. */
export function settleOptions(options: LayerOptions, id: string): SettledOptions {
  for (const [name, value] of Object.entries({ ...defaults(), id }))
    if (Reflect.get(options, name) === undefined) Reflect.set(options, name, value)
  return options as SettledOptions
}
