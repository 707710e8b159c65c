import { computed, onScopeDispose, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'

/**
 * What happens to the input in a form:
 * - "editing": The user can change it, and can press a button.
 * - "saving": A button is working. The other buttons do nothing, and the user must wait before leaving the form.
 * - "saved": No button works, so nothing can be saved twice while the form is still visible, for example while its page
 *   closes.
 */
export type InputState = 'editing' | 'saving' | 'saved'

/**
 * The state of the buttons below a form that saves a record. `isTouched` returns whether the user has changed something in
 * the form.
 */
export function useSaveButtonState(isTouched: () => unknown) {
  const inputState = ref<InputState>('editing')
  const { run } = useBusy()
  /**
   * True after the user has left the form. This can happen during a save, if it takes longer than 30 seconds. A running
   * action checks this flag. Otherwise it could still save the input, or close the next page that the user has opened.
   */
  const hasLeft = ref(false)
  onScopeDispose(() => (hasLeft.value = true))

  /** Runs the action of a button if `inputState` is "editing". After a save, the action sets `inputState` to "saved". */
  async function startIfEditing(action: () => Promise<unknown>) {
    if (inputState.value !== 'editing') return
    inputState.value = 'saving'
    await run(action).catch(logUnlessShown)
    if (inputState.value === 'saving') inputState.value = 'editing'
  }

  return {
    inputState,
    isSavingOrSaved: computed(() => inputState.value !== 'editing'),
    isSaving: () => inputState.value === 'saving',
    /** Returns true if the form contains unsaved input. */
    hasUnsavedInput: () => inputState.value !== 'saved' && Boolean(isTouched()),
    hasLeft,
    startIfEditing,
  }
}
