import { onScopeDispose, ref, shallowRef } from 'vue'
import { alreadyShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'
import { queryRegistryCompanyByName, type RegistryUnitHit } from '@/shell/api/unitRegistryApi'
import { dataOf } from '@/shell/read/useReading'
import { queryRegistryCompanyByCategory } from '../../api/joinApi'

const PAUSE_MS = 500

/** Looks up units while a name is typed; with a category only those of that kind. */
export function useUnitSearch(category: string) {
  const state = ref<'closed' | 'searching' | 'found' | 'failed'>('closed')
  const hits = shallowRef<RegistryUnitHit[]>([])
  const latest = useLatest()
  let pause: ReturnType<typeof setTimeout> | undefined
  let wanted = ''

  const ask = () =>
    category ? queryRegistryCompanyByCategory(category, wanted) : queryRegistryCompanyByName(wanted)

  async function search() {
    const isLatest = latest.start()
    state.value = 'searching'
    try {
      const found = dataOf(await ask()) ?? []
      if (!isLatest()) return
      hits.value = found
      state.value = 'found'
    } catch (error) {
      alreadyShown(error)
      if (isLatest()) state.value = 'failed'
    }
  }

  /** Whatever is still to come opens nothing any more. */
  function close() {
    clearTimeout(pause)
    latest.cancel()
    state.value = 'closed'
  }

  function onTyped(text: string) {
    clearTimeout(pause)
    latest.cancel()
    wanted = text.trim()
    if (wanted) pause = setTimeout(() => void search(), PAUSE_MS)
    else state.value = 'closed'
  }

  onScopeDispose(() => clearTimeout(pause))
  return { state, hits, onTyped, close, retry: search }
}
