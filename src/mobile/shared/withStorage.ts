import { CardRefusal } from '@/common/contacts/cardStores'
import { toast } from '@/common/ui/toast'
import { StorageFailure } from '@/common/use/changeStored'

/** Does `work`, and tells the user if this phone's storage failed, or refused a card. True when it was done. */
export async function withStorage(work: () => Promise<unknown>): Promise<boolean> {
  try {
    await work()
    return true
  } catch (failure) {
    if (!(failure instanceof CardRefusal || failure instanceof StorageFailure)) throw failure
    toast(failure.message)
    return false
  }
}
