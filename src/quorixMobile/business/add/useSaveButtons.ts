import { computed, onScopeDispose, ref } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useBusy } from '@/common/use/useBusy'
import { getSceneDiagramById } from '@/quorixMobile/foundation/api/businessApi'
import { showFlowPicture } from '../shared/showFlowPicture'

/** What the buttons under a new record's form share: one press at a time, and none once the record is saved. */
export function useSaveButtons() {
  const { busy, run } = useBusy()
  /** The form holds a record that is saved already. It stays on screen while its host closes. */
  const isSpent = ref(false)
  /** A press can outlast its form. It must then neither save what the user gave up, nor close another page. */
  const hasLeft = ref(false)
  onScopeDispose(() => (hasLeft.value = true))

  const isFetchingPicture = ref(false)

  function start(press: () => Promise<unknown>) {
    if (!isSpent.value) run(press).catch(alreadyShown)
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
