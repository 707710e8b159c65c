import { computed, onScopeDispose, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { getSceneDiagramById } from '@/quorixMobile/foundation/api/businessApi'
import { showFlowPicture } from '../shared/showFlowPicture'

/**
 * The state of the buttons below the add form and on a `StepPage`. Only one button works at a time, and none
 * after the record has been saved.
 */
export function useSaveButtonState() {
  const { busy, run } = useBusy()
  /**
   * True after the record in the form has been saved. The form is still visible while its page closes, but
   * must not be saved again.
   */
  const isSpent = ref(false)
  /**
   * True after the user has left the form. An action that is still running must then neither save the input
   * that the user has given up, nor close another page.
   */
  const hasLeft = ref(false)
  onScopeDispose(() => (hasLeft.value = true))

  const isFetchingPicture = ref(false)

  function start(press: () => Promise<unknown>) {
    if (!isSpent.value) run(press).catch(logUnlessShown)
  }

  async function showFlowOf(route: string, menuId: string) {
    isFetchingPicture.value = true
    const { data } = await getSceneDiagramById(route, menuId).finally(() => (isFetchingPicture.value = false))
    if (!hasLeft.value) showFlowPicture(data)
  }

  return {
    busy: computed(() => busy.value || isSpent.value),
    isSaving: () => busy.value && !isSpent.value && !isFetchingPicture.value,
    isSpent,
    hasLeft,
    start,
    showFlowOf,
  }
}
