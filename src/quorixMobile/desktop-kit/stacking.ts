import { useGlobalZIndex } from 'vant'

/** From here both kits count by themselves. */
const START = 2000

/**
 * The phone kit's counter in the form in which the desktop kit takes one. With one counter for both, whatever was
 * opened last lies on top: a toast above a window, and a window above the panel that opened it.
 */
export const sharedCounter = {
  get current() {
    return useGlobalZIndex() - START
  },
  set current(_) {
    // Reading has counted already.
  },
}

let base = START

/** Where the kit's popups start. */
export const setStackingBase = (zIndex: number) => (base = zIndex)

export const nextStackingNumber = () => base + sharedCounter.current
