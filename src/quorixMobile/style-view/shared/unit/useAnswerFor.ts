import { ref, shallowRef, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { useReadAgain } from '@/common/use/readAgain'
import { useLatest } from '@/common/use/useLatest'

/** The answer for the current id and no other: nothing without an id, while it loads and after a failure. */
export function useAnswerFor<Data>(
  id: () => string | undefined,
  request: (id: string) => Promise<ResponseEnvelope<Data>>,
) {
  const answer = shallowRef<ResponseEnvelope<Data>>()
  /** There is no answer because none could be had. */
  const hasFailed = ref(false)
  const latest = useLatest()

  async function ask(current?: string) {
    const isLatest = latest.start()
    const loaded = current && (await request(current).catch(alreadyShown))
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
