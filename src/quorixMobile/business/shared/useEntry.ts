import { computed } from 'vue'
import { useLoad } from '@/common/use/useLoad'

/** The `networkType` for something that does not exist. */
export const NOT_FOUND = '4'

/** Loads the stored entry that a page shows. An answer without one counts as not found. */
export function useEntry<Entry>(request: () => Promise<{ data?: Entry | null }>) {
  const { value: answer, networkType, reload } = useLoad(request)
  const entry = computed(() => answer.value?.data ?? undefined)
  const failure = computed(() => (answer.value && !entry.value ? NOT_FOUND : networkType.value))
  return { entry, failure, reload }
}
