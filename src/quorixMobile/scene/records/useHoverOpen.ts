import { onScopeDispose, ref, watch } from 'vue'

/** A pointer that only passes by opens nothing. */
const OPENING_MS = 150
const LEAVING_MS = 200

/** Where nothing can rest, an iPhone would take the opening for the whole effect of a tap, and send no click. */
const canRest = () => !matchMedia('(hover: none)').matches

/**
 * A box beside its trigger: open while the pointer rests on either. A press on the trigger holds it open until the next
 * press outside of it; a finger has only that.
 */
export function useHoverOpen() {
  const isOpen = ref(false)
  /** A diagram may hold hundreds, so a box is only made when it first opens. */
  const isMade = ref(false)
  /** Only then it waits for a press outside: that does nothing else, and who only passed by would lose a click. */
  const isHeld = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  watch(isOpen, (opens) => {
    if (opens) isMade.value = true
    else isHeld.value = false
  })
  onScopeDispose(() => clearTimeout(timer))

  function enter({ buttons }: MouseEvent) {
    clearTimeout(timer)
    // Something may be dragged over it.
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

  /** The user is at work in it. */
  const hold = () => void (isHeld.value = true)

  return { isOpen, isMade, isHeld, enter, leave, press, hold }
}
