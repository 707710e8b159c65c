import { defineComponent, nextTick, onScopeDispose, type PropType } from 'vue'
import { pressBackAgain } from '../bridge/backButton'
import { textOf, type Frame } from '../use/frameInput'
import { isSending } from '../use/useBusy'
import { createLeaveGuard } from '../use/useLeaveGuard'

/** What one searches by is soon typed again, and a password or a code is nobody's work. */
const PASSING = [
  ...['search', 'password', 'range', 'checkbox', 'radio', 'file'].map((type) => `[type=${type}]`),
  '[role=search] *',
  '[autocomplete=one-time-code]',
].join()

/** A form that is `data-saved` has nothing to lose. */
const isChanged = ([field, start]: [Element, unknown]) =>
  field.isConnected && !field.matches(PASSING) && !field.closest('[data-saved]') && textOf(field) !== start

function askBeforeLeaving(frame: Frame) {
  /** Looked up anew whenever it counts: the page may have emptied its fields, which no event tells. */
  const holdsInput = () => frame.inputs > 0 && [...frame.starts].some(isChanged)
  /** The guard lets go of the phone's button, which then does what it would have done without it. */
  function leave() {
    frame.inputs++
    // The frames around this one would ask about the same text again.
    for (let { outer } = frame; outer; outer = outer.outer)
      for (const field of frame.starts.keys()) outer.starts.delete(field)
    void nextTick(pressBackAgain)
  }

  const { mayLeave } = createLeaveGuard(holdsInput, leave, () => isSending() && holdsInput())
  frame.mayLeave = mayLeave
  onScopeDispose(() => (frame.mayLeave = undefined))
}

/** Asks before a `PageFrame` with typed text is left. It draws nothing. */
export default defineComponent({
  props: { frame: { type: Object as PropType<Frame>, required: true } },
  setup(props) {
    askBeforeLeaving(props.frame)
    return () => null
  },
})
