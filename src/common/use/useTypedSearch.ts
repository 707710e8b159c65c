import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { alreadyShown } from '../http/failure'
import { useLatest } from './useLatest'

export interface TypedSearchOptions<Found> {
  /** Gets the trimmed text. Must fail for an answer that did not come. */
  find: (keyword: string) => Promise<Found[] | null | undefined>
  /** What was found stays until the next answer, and the search key also sends an empty text. */
  keepsFound?: boolean
  /** How long typing must rest before it asks. */
  pauseMs?: number
}

/** Searches as the user types. Only the answer for the current text counts. */
export function useTypedSearch<Found>({
  find,
  keepsFound = false,
  pauseMs = 300,
}: TypedSearchOptions<Found>) {
  const text = ref('')
  const keyword = computed(() => text.value.trim())
  const found = shallowRef<Found[]>([])
  const state = ref<'idle' | 'loading' | 'failed' | 'loaded'>('idle')
  const latest = useLatest()
  let pause: ReturnType<typeof setTimeout> | undefined

  function settle(outcome: typeof state.value, answer?: Found[]) {
    state.value = outcome
    if (answer || !keepsFound) found.value = answer ?? []
  }

  async function search() {
    clearTimeout(pause)
    if (!keyword.value && !keepsFound) return
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const answer = (await find(keyword.value)) ?? []
      if (isLatest()) settle('loaded', answer)
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) settle('failed')
    }
  }

  function awaitPause() {
    clearTimeout(pause)
    latest.cancel()
    if (!keyword.value) return settle('idle')
    state.value = 'loading'
    pause = setTimeout(() => void search(), pauseMs)
  }

  watch(keyword, awaitPause, { flush: 'sync' })
  onScopeDispose(() => clearTimeout(pause))
  return { text, found, state, search }
}

export type TypedSearch<Found> = ReturnType<typeof useTypedSearch<Found>>
