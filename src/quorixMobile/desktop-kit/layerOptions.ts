// The options with which our code and administrators' scripts open a window. The scripts depend on these
// names.
import type { Placement } from '@floating-ui/dom'
import type { Component } from 'vue'
import type { Size } from './placement'

/** Loads the component, for example `() => import('./LayerHost.vue')`. */
type Loader = () => Promise<{ default: Component }>
/** Loads the component and then calls the function `take` with it. */
type CallbackLoader = (take: (component: Component) => void) => void

export interface LayerContent {
  /** The component, or a function that loads it if the option `async` is set. */
  content: Component | Loader | CallbackLoader
  /**
   * The component that opened the window. The component inside the window can read it from its prop
   * `lyoption`. New code should not use this field, but pass functions in `data`.
   */
  parent?: unknown
  /**
   * The props of the component in the window. Objects and lists are copied. If the component needs functions
   * of the page, pass them here. It cannot get them with `inject`, because the window is rendered outside the
   * page.
   */
  data?: Record<string, unknown>
  /** The event listeners of the component in the window. The keys are the names of the events. */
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

/** The options of a window with their default values. */
const defaults = () => ({
  type: MODAL as typeof MODAL | typeof IFRAME | typeof POPOVER,
  title: '信息',
  /** The component in the window, or the address of an embedded web page. */
  content: '' as LayerContent | string,
  area: ['90%', '90%'] as Size[],
  offset: 'auto' as 'auto' | [along: number, away: number],
  maxmin: false,
  shade: true,
  shadeClose: false,
  /**
   * If set, the Escape key closes the window. Don't set this option if the user can enter something in the
   * window. The entered data would be lost.
   */
  escClose: false,
  cancel: '' as (() => void) | '',
  /** If false, the page's own scroll bar is hidden while the window is open. */
  scrollbar: false,
  resize: false,
  dragHandle: '.el-layer-header',
  top: '' as Size,
  left: '' as Size,
  /** `bottom` and `right` have no effect. Scripts may still set them. */
  bottom: '' as Size,
  right: '' as Size,
  showHeader: true,
  async: false,
  /**
   * The kind of function that loads the component: "1" returns a promise, "2" calls a callback with the
   * component.
   */
  asyncType: '1',
  customClass: '',
  customShadeClass: '',
  layerAuto: true,
  direction: 'base',
  rightIcon: [] as HeaderIcon[],
  placement: 'right' as Placement,
  preventOverflowOrder: ['top', 'bottom', 'left', 'right'] as string | string[],
  getContainer: '' as string | Element | (() => Element | null | undefined),
  showArrow: true,
  transitionName: 'fade-in-linear',
})
type Defaults = ReturnType<typeof defaults>

/**
 * The options of a window. `$layer.open` adds the default values to the object that it receives. Later
 * changes of the window, such as a new title, are also written into this object.
 */
export interface LayerOptions extends Partial<Defaults> {
  id?: string
  transitionAppear?: boolean
  /** This field and all fields below are set by `$layer.open`, not by its caller. */
  shadeIndex?: number
  zIndex?: number
  layer?: object
  /** The element next to which a popover is displayed. */
  anchor?: Element
}

export type SettledOptions = LayerOptions & Defaults & { id: string }

/**
 * Adds the default values to the given options object, and not to a copy. Administrators' scripts keep this
 * object, and later read the state of the window from it.
 */
export function addDefaultsInPlace(options: LayerOptions, id: string): SettledOptions {
  for (const [name, value] of Object.entries({ ...defaults(), id }))
    if (Reflect.get(options, name) === undefined) Reflect.set(options, name, value)
  return options as SettledOptions
}
