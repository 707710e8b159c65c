import { computed, onScopeDispose, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { useBusy } from '@/common/use/useBusy'
import { getSceneDiagramById } from '@/quorixMobile/foundation/api/businessApi'
import { showFlowPicture } from '@/quorixMobile/foundation/work/showFlowPicture'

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

  /** Runs the action of a button. After a save, the action sets `inputState` to "saved". */
  async function start(action: () => Promise<unknown>) {
    if (inputState.value !== 'editing') return
    inputState.value = 'saving'
    await run(action).catch(logUnlessShown)
    if (inputState.value === 'saving') inputState.value = 'editing'
  }

  async function showFlowOf(route: string, menuId: string) {
    const { data } = await whileLoading(() => getSceneDiagramById(route, menuId))
    showFlowPicture(data)
  }

  return {
    inputState,
    busy: computed(() => inputState.value !== 'editing'),
    isSaving: () => inputState.value === 'saving',
    /** Returns true if the form contains unsaved input. */
    holdsInput: () => inputState.value !== 'saved' && Boolean(isTouched()),
    hasLeft,
    start,
    showFlowOf,
  }
}
