import { lostResponses } from '@/common/http/lostResponses'
import type { BackResult } from '@/common/types/pages'
import { isSending } from '@/common/use/useBusy'

/**
 * Returns a function for a page in a web view of its own. It returns the result with which the page closes if
 * the user goes back. If the response to a save was lost, or the user no longer waits for it, the server may
 * have saved the input. The page behind must then reload. Otherwise users would not see what they have saved,
 * and would save it again.
 */
export function useLeaveResult(): () => BackResult {
  const before = lostResponses()
  return () => (isSending() || lostResponses() > before ? { refresh: '1' } : {})
}
