import { useGlobalZIndex } from 'vant'

/** The z-index at which Vant and Element Plus both start to count. */
const START = 2000

/**
 * Lets Element Plus use the z-index counter of Vant. With one counter for both, the element that was opened
 * last is always on top: a toast above a window, and a window above the panel that opened it.
 */
export const sharedCounter = {
  get current() {
    return useGlobalZIndex() - START
  },
  set current(_) {
    // Does nothing. Element Plus reads the counter and then writes the increased number. The getter above has
    // already increased it.
  },
}

let base = START

/** Sets the z-index at which the popups of Element Plus start. */
export const setStackingBase = (zIndex: number): number => (base = zIndex)

/** Returns a new z-index, which is higher than all before. */
export const nextStackingNumber = (): number => base + sharedCounter.current
