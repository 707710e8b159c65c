import { defineComponent, nextTick, onScopeDispose, type PropType } from 'vue'
import { pressBackAgain } from '../bridge/backButton'
import { textOf, type PageFrameState } from '../use/pageFrameInput'
import { isSending } from '../use/useBusy'
import { createLeaveGuard } from '../use/useLeaveGuard'

/**
 * Fields that do not count as unsaved input. A search text is quickly typed again, and a password or a
 * verification code is no work that could be lost.
 */
const PASSING = [
  ...['search', 'password', 'range', 'checkbox', 'radio', 'file'].map((type) => `[type=${type}]`),
  '[role=search] *',
  '[autocomplete=one-time-code]',
].join()

/**
 * Returns whether the user has changed the text of a field. Fields inside an element with the attribute
 * `data-saved` are ignored, because their text is already saved.
 */
const isChanged = ([field, start]: [Element, unknown]) =>
  field.isConnected && !field.matches(PASSING) && !field.closest('[data-saved]') && textOf(field) !== start

function askBeforeLeaving(frame: PageFrameState) {
  /**
   * Returns whether there is unsaved text. Compares the fields on every call, because the page may have
   * cleared them without an `input` event.
   */
  const holdsInput = () => frame.inputs > 0 && [...frame.starts].some(isChanged)
  /**
   * Leaves the page, after the user has agreed to lose the text or if no text would be lost. By the next
   * tick, this guard no longer handles the phone's back button, so the button does what it would do without
   * the guard.
   */
  function leave() {
    frame.inputs++
    // Otherwise the frames around this one would ask about the same text again.
    for (let { outer } = frame; outer; outer = outer.outer)
      for (const field of frame.starts.keys()) outer.starts.delete(field)
    void nextTick(pressBackAgain)
  }

  const { mayLeave } = createLeaveGuard(holdsInput, leave, () => isSending() && holdsInput())
  frame.mayLeave = mayLeave
  onScopeDispose(() => (frame.mayLeave = undefined))
}

/**
 * Asks the user before a `PageFrame` that contains typed text is left. Renders nothing. Its code is only
 * loaded when the user changes the first field.
 */
export default defineComponent({
  props: { frame: { type: Object as PropType<PageFrameState>, required: true } },
  setup(props) {
    askBeforeLeaving(props.frame)
    return () => null
  },
})
