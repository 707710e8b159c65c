import { CardRefusal } from '@/common/contacts/cardStores'
import { toast } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/**
 * Runs `work` and returns true if it succeeded. Returns false if the storage of this phone has failed or a
 * card cannot be saved; the user then sees the reason. All other errors are thrown.
 */
export async function toastStorageErrors(work: () => Promise<unknown>): Promise<boolean> {
  try {
    await work()
    return true
  } catch (failure) {
    if (!(failure instanceof CardRefusal || failure instanceof StorageFailure)) throw failure
    toast(failure.message)
    return false
  }
}
