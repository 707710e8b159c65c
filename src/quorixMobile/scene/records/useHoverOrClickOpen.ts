import { onScopeDispose, ref, watch } from 'vue'

/** The delay before the popover opens. A pointer that only passes over the button opens nothing. */
const OPENING_MS = 150
const LEAVING_MS = 200

/**
 * Returns false on a touch screen, so that only a click opens the popover. If the popover opened before the
 * click, an iPhone would not send the click.
 */
const canRest = () => !matchMedia('(hover: none)').matches

/**
 * Opens a popover while the pointer is over its button or over the popover. After a click on the button, the
 * popover stays open until the user clicks outside. On a touch screen, only a tap on the button opens the
 * popover.
 */
export function useHoverOrClickOpen() {
  const isOpen = ref(false)
  /**
   * True after the popover has been opened for the first time. The popover is only created then, because a
   * diagram may contain hundreds of popovers.
   */
  const isMade = ref(false)
  /**
   * True if the popover stays open until the user clicks outside. False if it closes when the pointer leaves
   * the button and the popover.
   */
  const isHeld = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  watch(isOpen, (opens) => {
    if (opens) isMade.value = true
    else isHeld.value = false
  })
  onScopeDispose(() => clearTimeout(timer))

  function enter({ buttons }: MouseEvent) {
    clearTimeout(timer)
    // Does nothing while a mouse button is pressed, because the user may be dragging something over the
    // button.
    if (!isOpen.value && !buttons && canRest()) timer = setTimeout(() => (isOpen.value = true), OPENING_MS)
  }

  function leave() {
    clearTimeout(timer)
    timer = setTimeout(() => isHeld.value || (isOpen.value = false), LEAVING_MS)
  }

  function press() {
    clearTimeout(timer)
    isOpen.value = isHeld.value = true
  }

  /**
   * Call this when the user has clicked inside the popover. It then stays open until the user clicks outside.
   */
  const hold = () => void (isHeld.value = true)

  return { isOpen, isMade, isHeld, enter, leave, press, hold }
}
