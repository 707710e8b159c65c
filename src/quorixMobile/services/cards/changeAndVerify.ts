import { toastFailure } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/**
 * Changes a list on this phone, and reads the list again to check that the change was stored. The native app
 * does not report this. If the change was not stored, shows `failureText` and returns false.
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
