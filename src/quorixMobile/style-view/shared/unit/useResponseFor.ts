import { ref, shallowRef, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'

/**
 * Loads data for an id. When the id changes, the old response is removed immediately. When the page is only
 * reloaded, the old response is kept until a new one has arrived.
 * Without an id, the response is undefined.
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
