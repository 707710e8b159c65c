import { computed } from 'vue'
import { FinalFailure } from '@/common/http/failure'
import { useLoad } from '@/common/use/useLoad'

export const NOT_FOUND = new FinalFailure('没有找到要打开的内容')

/** Loads the stored entry that a page shows. If the response contains no entry, `failure` is `NOT_FOUND`. */
export function useRequiredEntry<Entry>(request: () => Promise<{ data?: Entry | null }>) {
  const { value: answer, failure: loadFailure, reload } = useLoad(request)
  const entry = computed(() => answer.value?.data ?? undefined)
  const failure = computed(() => (answer.value && !entry.value ? NOT_FOUND : loadFailure.value))
  return { entry, failure, reload }
}
