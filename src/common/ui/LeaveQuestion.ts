import { defineComponent, nextTick, onScopeDispose, type PropType } from 'vue'
import { pressBackAgain } from '../bridge/backButton'
import { textOf, type PageFrameState } from '../use/pageFrameInput'
import { isSending } from '../use/useBusy'
import { createLeaveGuard } from '../use/useLeaveGuard'

/**
 * Fields whose text may be lost without a question to the user. A search text, a password or a verification
 * code is quickly typed again.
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
   * Leaves the page. Called when the user has agreed to lose the text, or when there is no text to lose.
   * First waits one tick, so that this guard stops handling the phone's back button. Then acts like a press
   * of the back button.
   */
  function leave() {
    frame.inputs++
    // Removes the fields from the lists of all frames around this one. Otherwise those frames would ask the
    // user a second time.
    for (let { outer } = frame; outer; outer = outer.outer)
      for (const field of frame.starts.keys()) outer.starts.delete(field)
    void nextTick(pressBackAgain)
  }

  const { mayLeave } = createLeaveGuard(holdsInput, leave, () => isSending() && holdsInput())
  frame.mayLeave = mayLeave
  onScopeDispose(() => (frame.mayLeave = undefined))
}

/**
 * Asks the user before a `PageFrame` that contains typed text is left. Renders nothing. `PageFrame` only
 * loads this component when the user begins to type.
 */
export default defineComponent({
  props: { frame: { type: Object as PropType<PageFrameState>, required: true } },
  setup(props) {
    askBeforeLeaving(props.frame)
    return () => null
  },
})
