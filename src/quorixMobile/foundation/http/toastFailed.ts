import { logUnlessShown, isCancelled, isRequestFailure, Refusal, TOKEN_REFUSED } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { failureText } from './policy'

/**
 * Shows a message that says what failed, and why. It replaces the request's own error message, which only
 * says why.
 */
export function toastFailed(what: string, error: unknown): void {
  logUnlessShown(error)
  if (isCancelled(error)) return
  // The user has been signed out, and a message about that is already visible.
  if (error instanceof Refusal && error.status === TOKEN_REFUSED) return
  toast(isRequestFailure(error) ? `${what}：${failureText(error)}` : what, 3000)
}
