import { shallowRef, type Ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { whileLoading } from '@/common/ui/loading/loading'
import { toast } from '@/common/ui/toast'
import { useLatest } from '@/common/use/useLatest'
import { getSignatureInfo } from '@/quorixMobile/foundation/api/approvalApi'

/** Loads the signature that the user has stored on the server, and writes it to `signature`. */
export function useStoredSignatureLoader(signature: Ref<string | undefined>) {
  const latest = useLatest()
  /**
   * Only set while the signature is loading. Resolves with false if the user has no stored signature, or if
   * loading has failed.
   */
  const arrival = shallowRef<Promise<boolean>>()

  async function fetchInto(isLatest: () => boolean) {
    const answer = await getSignatureInfo().catch(logUnlessShown)
    if (!isLatest()) return true
    arrival.value = undefined
    const picture = answer?.data?.signData
    if (picture) signature.value = picture
    else if (answer) toast('暂无预留签名')
    return Boolean(picture)
  }

  return {
    arrival,
    take: () => void (arrival.value ??= fetchInto(latest.start())),
    /**
     * Called when the user has drawn or erased a signature. Stops the loading of the stored signature, so
     * that it does not replace the user's change.
     */
    cancel(this: void) {
      latest.cancel()
      arrival.value = undefined
    },
    /**
     * Called before an operation is sent. Waits for the stored signature if it is still loading. Resolves
     * with false if it could not be loaded.
     */
    async whileTaking() {
      const pending = arrival.value
      return !pending || whileLoading(() => pending, '正在获取预留签名...')
    },
  }
}

export type StoredSignature = ReturnType<typeof useStoredSignatureLoader>
