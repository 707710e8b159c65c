import { computed, ref, shallowRef, watch } from 'vue'
import { logUnlessShown } from '../http/failure'
import { useLatest } from './useLatest'
import { useTypingPause } from './useTypingPause'

export interface TypedSearchOptions<Found> {
  /** Searches for the text, which has no spaces at its ends. Must reject if no usable response arrived. */
  find: (keyword: string) => Promise<Found[] | null | undefined>
  /**
   * If set, the old results stay visible until the next response. Also, the keyboard's search key starts a
   * search even if the text is empty.
   */
  keepsFound?: boolean
  /** How long the user must stop typing before the search starts, in milliseconds. */
  pauseMs?: number
}

/** Searches while the user is typing. Only the response for the current text is used. */
export function useTypedSearch<Found>({ find, keepsFound = false, pauseMs }: TypedSearchOptions<Found>) {
  const text = ref('')
  const keyword = computed(() => text.value.trim())
  const found = shallowRef<Found[]>([])
  const state = ref<'idle' | 'loading' | 'failed' | 'loaded'>('idle')
  const failure = shallowRef<unknown>()
  const latest = useLatest()
  const pause = useTypingPause(search, { pauseMs })

  function settle(outcome: typeof state.value, answer?: Found[]) {
    state.value = outcome
    if (answer || !keepsFound) found.value = answer ?? []
  }

  async function search() {
    pause.stop()
    if (!keyword.value && !keepsFound) return
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const answer = (await find(keyword.value)) ?? []
      if (isLatest()) settle('loaded', answer)
    } catch (error) {
      logUnlessShown(error)
      if (!isLatest()) return
      failure.value = error
      settle('failed')
    }
  }

  function awaitPause() {
    pause.stop()
    latest.cancel()
    if (!keyword.value) return settle('idle')
    state.value = 'loading'
    pause.start()
  }

  watch(keyword, awaitPause, { flush: 'sync' })
  return { text, found, state, failure, search }
}

export type TypedSearch<Found> = ReturnType<typeof useTypedSearch<Found>>
