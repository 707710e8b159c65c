import { onScopeDispose } from 'vue'
import { reloadOpenPages } from '@/common/http/lostResponses'
import { countUnknownResultAlerts } from '@/common/ui/loading/unknownResult'

/**
 * Makes the lists reload if the user leaves the form while the result of a save is unknown. The server may have saved the
 * new record. If it were missing in the list, the user would enter it again.
 */
export function useReloadAfterUnknownSave(isSaving: () => boolean) {
  const alertsBefore = countUnknownResultAlerts()
  onScopeDispose(() => {
    if (isSaving() || countUnknownResultAlerts() > alertsBefore) reloadOpenPages()
  })
}
