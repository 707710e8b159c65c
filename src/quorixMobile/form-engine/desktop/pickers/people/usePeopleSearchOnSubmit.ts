import { ref, shallowReactive, shallowRef } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { kitServices } from '@/quorixMobile/desktop-kit/installElementPlus'
import { noteDepartmentsOfNamesakes } from '../../../shared/people/usePeopleSearch'
import type { PeopleSource, PickerNode } from './sources'

/**
 * Searches people when the user starts the search. The results stay visible until the user has cleared the
 * search box.
 */
export function usePeopleSearchOnSubmit(find: PeopleSource['find']) {
  const text = ref('')
  const state = ref<'idle' | 'loading' | 'failed' | 'loaded'>('idle')
  const found = shallowRef<PickerNode[]>([])
  const failure = shallowRef<unknown>()
  const latest = useLatest()

  function close() {
    latest.cancel()
    found.value = []
    state.value = 'idle'
  }

  async function search() {
    const keyword = text.value.trim()
    close()
    if (!keyword) {
      kitServices.$message.warning('请输入用户名或手机号搜索！')
      return
    }
    const isLatest = latest.start()
    state.value = 'loading'
    try {
      const { data } = await find(keyword)
      if (!isLatest()) return
      found.value = (data ?? []).map((person) => shallowReactive({ ...person }))
      void noteDepartmentsOfNamesakes(found.value, isLatest)
      state.value = 'loaded'
    } catch (error) {
      logUnlessShown(error)
      if (!isLatest()) return
      failure.value = error
      state.value = 'failed'
    }
  }

  /**
   * Closes the search results if the search box is empty. Called when the user has changed the text and
   * leaves the search box, or clears it.
   */
  const commit = () => text.value.trim() || close()

  return { text, state, failure, found, search, commit }
}
