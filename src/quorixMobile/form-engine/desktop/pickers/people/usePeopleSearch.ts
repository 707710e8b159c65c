import { ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { kitServices } from '../../windows/installKit'
import type { PeopleSource, PickerNode } from './sources'

/** Finds people when the user asks for it. What was found stays until the box has been emptied. */
export function usePeopleSearch(find: PeopleSource['find']) {
  const text = ref('')
  const state = ref<'idle' | 'loading' | 'failed' | 'loaded'>('idle')
  const found = shallowRef<PickerNode[]>([])
  const latest = useLatest()

  async function search() {
    const keyword = text.value.trim()
    const isLatest = latest.start()
    found.value = []
    if (!keyword) {
      kitServices.$message.warning('请输入用户名或手机号搜索！')
      return
    }
    state.value = 'loading'
    try {
      const { data } = await find(keyword)
      if (!isLatest()) return
      found.value = data ?? []
      state.value = 'loaded'
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) state.value = 'failed'
    }
  }

  /** The text as the user leaves the box. */
  function commit() {
    if (text.value.trim()) return
    latest.cancel()
    found.value = []
    state.value = 'idle'
  }

  return { text, state, found, search, commit }
}
