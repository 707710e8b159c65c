import { toastFailure } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/**
 * Changes a list on this phone, and reads it back: the shell does not say when it has dropped a change. True when it
 * was done; otherwise the user has been told with `failureText`.
 */
export async function isStored(
  change: () => Promise<unknown>,
  isDone: () => Promise<boolean>,
  failureText: string,
): Promise<boolean> {
  try {
    await change()
    if (await isDone()) return true
  } catch (failure) {
    if (!(failure instanceof StorageFailure)) throw failure
  }
  toastFailure(failureText)
  return false
}
