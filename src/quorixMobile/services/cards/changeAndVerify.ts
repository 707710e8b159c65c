import { toastFailure } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/**
 * Changes a list on this phone and then reads it again, because the shell does not report a lost change.
 * Returns true if the change was stored. Otherwise shows `failureText` to the user and returns false.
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
