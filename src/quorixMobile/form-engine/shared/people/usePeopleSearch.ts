import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { useAppStore } from '../../../foundation/store/appStore'
import { searchUser, type PickerTreeNode } from '../../runtime/api/peopleApi'

const TYPING_PAUSE_MS = 300

/** Finds the unit's people by name as the user types. Only the answer for the current text counts. */
export function usePeopleSearch(businessUrl: string) {
  const store = useAppStore()
  const text = ref('')
  const keyword = computed(() => text.value.trim())
  const found = shallowRef<PickerTreeNode[]>([])
  const state = ref<'idle' | 'loading' | 'failed' | 'loaded'>('idle')
  const latest = useLatest()
  let pause: ReturnType<typeof setTimeout> | undefined

  function settle(outcome: typeof state.value, people: PickerTreeNode[] = []) {
    state.value = outcome
    found.value = people
  }

  async function search() {
    clearTimeout(pause)
    if (!keyword.value) return
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const { data } = await searchUser(businessUrl, store.userInfo?.identityId, keyword.value)
      if (isLatest()) settle('loaded', data ?? [])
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
    pause = setTimeout(() => void search(), TYPING_PAUSE_MS)
  }

  watch(keyword, awaitPause, { flush: 'sync' })
  onScopeDispose(() => clearTimeout(pause))
  return { text, found, state, search }
}
