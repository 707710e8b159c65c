import { computed, onScopeDispose, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { useBusy } from '@/common/use/useBusy'
import { getSceneDiagramById } from '@/quorixMobile/foundation/api/businessApi'
import { showFlowPicture } from '@/quorixMobile/foundation/work/showFlowPicture'

/**
 * The state of the buttons below a form that saves a record. While one button is working, the others are
 * disabled. All buttons stay disabled after the record has been saved.
 */
export function useSaveButtonState() {
  const { busy, run } = useBusy()
  /**
   * True after the record in the form has been saved. Prevents a second save while the page closes, because
   * the form is still visible then.
   */
  const isSaved = ref(false)
  /**
   * True after the user has left the form. A running action checks this flag. Otherwise it could still save
   * the input, or close the next page that the user has opened.
   */
  const hasLeft = ref(false)
  onScopeDispose(() => (hasLeft.value = true))

  function start(press: () => Promise<unknown>) {
    if (!isSaved.value) run(press).catch(logUnlessShown)
  }

  async function showFlowOf(route: string, menuId: string) {
    const { data } = await whileLoading(() => getSceneDiagramById(route, menuId))
    showFlowPicture(data)
  }

  return {
    busy: computed(() => busy.value || isSaved.value),
    isSaving: () => busy.value && !isSaved.value,
    isSaved,
    hasLeft,
    start,
    showFlowOf,
  }
}
