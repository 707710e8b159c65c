import { leaveAfterSaving } from '@/common/use/leaveAfterSaving'
import { useBackButton } from '@/common/use/useBackButton'
import { useLeaveGuard } from '@/common/use/useLeaveGuard'
import type { TaskState } from './useTask'

/**
 * Closes the page with a task's details when the user goes back, without losing a change:
 * - The title, the labels and the members are saved first.
 * - While files are uploading, the user must wait.
 * - If files could not be uploaded, the user is asked whether to leave without them.
 *
 * Returns the function for the back arrow. The phone's back button does the same.
 */
export function useTaskExit(
  { title, pendingSaves, uploads, isUnsaved }: TaskState,
  close: () => void,
): () => Promise<void> {
  async function saveAndClose() {
    if (!(await title.saveOrAskToDiscard())) return
    const areSaved = Promise.all(pendingSaves).then((results) => results.every(Boolean))
    await leaveAfterSaving(areSaved, close)
  }

  const hasUploads = () => uploads.value.length > 0
  const isUploading = () => uploads.value.some(({ state }) => state !== 'error')
  const goBack = useLeaveGuard(hasUploads, () => void saveAndClose(), isUploading)
  // `useLeaveGuard` only handles the phone's back button while there are uploads. This line handles it while anything is
  // unsaved. Each press calls only one of the two handlers, or closes an open picker instead (`isBeneathContent`).
  // If everything is saved, the native app closes the page itself, even if the page no longer responds.
  useBackButton(isUnsaved, () => void goBack(), { isBeneathContent: true })
  return goBack
}
