import { ref, shallowRef, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'

/**
 * Loads data for an id. The response is undefined if there is no id, and while the data for a new id is
 * loading. It never belongs to an earlier id. During a reload for the same id, and after a failed reload, the
 * old response is kept.
 */
export function useResponseFor<Data>(
  id: () => string | undefined,
  request: (id: string) => Promise<ResponseEnvelope<Data>>,
) {
  const answer = shallowRef<ResponseEnvelope<Data>>()
  /** True if there is no response because the request has failed. */
  const hasFailed = ref(false)
  const latest = useLatest()

  async function ask(current?: string) {
    const isLatest = latest.start()
    const loaded = current && (await request(current).catch(logUnlessShown))
    if (!isLatest()) return
    if (loaded) answer.value = loaded
    hasFailed.value = !!current && !answer.value
  }

  function askAnew(current?: string) {
    answer.value = undefined
    hasFailed.value = false
    return ask(current)
  }

  watch(id, askAnew, { immediate: true })
  useReadAgain(() => ask(id()))
  return { answer, hasFailed, retry: () => askAnew(id()) }
}
