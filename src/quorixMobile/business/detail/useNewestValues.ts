import type { Ref } from 'vue'
import { lostResponses } from '@/common/http/lostResponses'
import { toast } from '@/common/ui/toast'
import { longPauses } from '@/common/use/longPauses'
import { useKeepUpToDate } from '@/common/use/useKeepUpToDate'
import { waitBrieflyForFollowUps } from '@/quorixMobile/foundation/actions/followUps'
import { isButtonVisibleByExpression } from '@/quorixMobile/foundation/buttons/buttonRules'
import { storedValues } from '@/quorixMobile/foundation/records/recordFields'
import type { BusinessButton } from '@/quorixMobile/foundation/types/button'
import type { DetailLoad } from './useDetailLoader'

/**
 * How long a save waits for the newest values, in milliseconds. Longer than for a button, because without these values,
 * the save undoes what colleagues have changed.
 */
const LONGEST_WAIT_MS = 15_000

interface Edit {
  isEditing: Readonly<Ref<boolean>>
  isSaving: () => boolean
  discardEdit: () => void
}

/**
 * Loads what colleagues have changed: at the start of an edit, and after each long pause during the edit. A save sends
 * every field. With old values, it would undo the changes of other people.
 */
export function useNewestValues(load: DetailLoad, { isEditing, isSaving, discardEdit }: Edit) {
  const { record } = load
  let loading = Promise.resolve()
  /** The value of `lostResponses` at the start of the edit. */
  let lostBefore = lostResponses()
  /** The value of `longPauses` when the newest values were last requested. Undefined if this request has failed. */
  let pausesBefore: number | undefined = longPauses()

  /** Loads the newest values. If that fails, the save tries again. */
  async function loadNewest(options?: { ignoresDeletion: boolean }) {
    pausesBefore = longPauses()
    const isLoaded = await load.loadColleaguesChanges({ timeout: LONGEST_WAIT_MS, ...options })
    if (!isLoaded) pausesBefore = undefined
  }

  /**
   * Loads nothing if a response was lost since the start of the edit. It may belong to the user's own save. The loaded
   * record would then contain the user's earlier input, which looks like a colleague's change.
   */
  function loadAfterPause() {
    if (longPauses() === pausesBefore || lostResponses() !== lostBefore) return
    loading = loadNewest({ ignoresDeletion: true })
  }
  useKeepUpToDate(() => {
    if (isEditing.value && !isSaving()) loadAfterPause()
  }, [longPauses])

  /** If the newest values no longer allow the edit, for example because a contract has been approved, ends it. */
  async function loadAtStart(button: BusinessButton) {
    const isAllowed = () => isButtonVisibleByExpression(button, storedValues(record.value))
    // The steps of a flow can show the button "编辑" even if its condition is false. An edit that starts with such
    // a button must not end because of this condition.
    const wasAllowed = isAllowed()
    // The request after the last save may still change the record.
    await waitBrieflyForFollowUps()
    lostBefore = lostResponses()
    await loadNewest()
    if (!isEditing.value || !wasAllowed || isAllowed()) return
    discardEdit()
    toast('该记录已更新，不能再编辑')
  }

  /** Call it at the start of an edit, with the button that the user has pressed. */
  function startEdit(button: BusinessButton) {
    pausesBefore = longPauses()
    loading = loadAtStart(button)
  }

  /** Resolves when the newest values have loaded, or could not be loaded. Call it before a save. */
  function newestLoaded() {
    // The user may tap "保存" directly after a pause, before `useKeepUpToDate` has called this function.
    loadAfterPause()
    return loading
  }

  return { startEdit, newestLoaded }
}
