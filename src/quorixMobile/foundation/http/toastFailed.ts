import { logUnlessShown, isCancelled, isRequestFailure, Refusal, TOKEN_REFUSED } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { failureText } from './policy'

/**
 * Shows a message that says what has failed, and why. It replaces the message that appears automatically
 * after a failed request, because that message only contains the reason.
 */
export function toastFailed(message: string, error: unknown): void {
  logUnlessShown(error)
  if (isCancelled(error)) return
  // The user has been signed out and already sees a message about that.
  if (error instanceof Refusal && error.status === TOKEN_REFUSED) return
  toast(isRequestFailure(error) ? `${message}：${failureText(error)}` : message, 3000)
}
