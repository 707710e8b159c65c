import { shallowRef, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { useLatest } from '@/common/use/useLatest'

/** The answer for the current id and no other: nothing without an id, while it loads and after a failure. */
export function useAnswerFor<Data>(
  id: () => string | undefined,
  ask: (id: string) => Promise<ResponseEnvelope<Data>>,
) {
  const answer = shallowRef<ResponseEnvelope<Data>>()
  const latest = useLatest()

  async function load(current?: string) {
    const isLatest = latest.start()
    answer.value = undefined
    const loaded = current && (await ask(current).catch(alreadyShown))
    if (loaded && isLatest()) answer.value = loaded
  }

  watch(id, load, { immediate: true })
  return answer
}
