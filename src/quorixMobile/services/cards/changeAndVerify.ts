import { toastFailure } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/**
 * Changes a list on this phone. The native app does not say whether a change was stored, so the list is read
 * again as a check. Returns true if the change is there. Otherwise shows `failureText` and returns false.
 */
export async function changeAndVerify(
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
