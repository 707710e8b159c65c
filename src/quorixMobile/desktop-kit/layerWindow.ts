import { markRaw, shallowReactive, type Component } from 'vue'
import type { Box } from '@/common/use/useDragResize'
import type { SettledOptions } from './layerOptions'
import type { Size } from './placement'

/** As scripts know them. */
export const NORMAL = 0
export const MINIMISED = 1
export const MAXIMISED = 2

/** One open window: its options, and where the user has put it. `$layer.getById` gives it. */
export function createLayerWindow(options: SettledOptions) {
  const state = shallowReactive({
    maxMiniState: NORMAL,
    /** Nothing while the window stands where the rules place it. */
    dragged: undefined as Box | undefined,
    /** Nothing while it is on its way. */
    view: undefined as Component | undefined,
  })
  const settings = shallowReactive(options)

  function enter(maxMiniState: number) {
    state.maxMiniState = maxMiniState
    state.dragged = undefined
  }
  const restore = () => enter(NORMAL)

  const setPosition = (side: 'top' | 'bottom' | 'left' | 'right') => (length: Size) => {
    settings[side] = length
    restore()
  }
  const setSize = (index: 0 | 1) => (size: Size) => {
    settings.area = index ? [settings.area[0] ?? 'auto', size] : [size, settings.area[1] ?? 'auto']
    restore()
  }

  return markRaw({
    id: options.id,
    options: settings,
    state,
    mini: () => enter(MINIMISED),
    max: () => enter(MAXIMISED),
    maxmini: restore,
    setTop: setPosition('top'),
    setBottom: setPosition('bottom'),
    setLeft: setPosition('left'),
    setRight: setPosition('right'),
    setWidth: setSize(0),
    setHeight: setSize(1),
  })
}

export type LayerWindow = ReturnType<typeof createLayerWindow>
