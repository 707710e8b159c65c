import { alreadyShown, isCancelled, isRequestFailure, Refusal, TOKEN_REFUSED } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { failureText } from './policy'

/** Says what failed, and why: it takes the place of the request's own toast, which says only why. */
export function toastFailed(what: string, error: unknown): void {
  alreadyShown(error)
  if (isCancelled(error)) return
  // The user has been signed out, and is reading that.
  if (error instanceof Refusal && error.status === TOKEN_REFUSED) return
  toast(isRequestFailure(error) ? `${what}：${failureText(error)}` : what, 3000)
}
