import { computed, reactive, ref } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { confirmDialog } from '@/common/ui/dialog'
import { whileSending } from '@/common/ui/loading/loading'
import { useLatest } from '@/common/use/useLatest'
import { useWholeList } from '@/common/use/useWholeList'
import {
  queryDefaultSearch,
  queryMySearchPage,
  removeSearch,
  setDefaultSearch,
} from '../../api/savedSearchApi'
import { readSavedFilter } from '../../core/filterQuery'

const SWITCH_QUESTION = { title: '提示', message: '确定切换一组查询条件吗?', confirmButtonText: '确定' }

async function requestSearches() {
  const searches = (await queryMySearchPage()).data?.list ?? []
  return { data: searches.map(({ id, searchJson }) => ({ id, queryData: readSavedFilter(searchJson) })) }
}

export function useSavedSearchList() {
  const list = useWholeList(requestSearches, () => void loadDefault())
  const defaultId = ref<string>()
  const latestDefault = useLatest()
  const removing = reactive(new Set<string>())

  async function loadDefault() {
    const isLatest = latestDefault.start()
    const answer = await queryDefaultSearch().catch(logUnlessShown)
    if (answer && isLatest()) defaultId.value = answer.data?.id
  }

  /** Asks the user, and then makes a saved search the default. Returns whether the default has changed. */
  async function switchTo(id: string): Promise<boolean> {
    if (!(await confirmDialog(SWITCH_QUESTION))) return false
    if (!(await whileSending(() => setDefaultSearch(id)).catch(logUnlessShown))) return false
    latestDefault.cancel()
    defaultId.value = id
    return true
  }

  async function remove(id: string) {
    if (removing.has(id)) return
    removing.add(id)
    if (await removeSearch(id).catch(logUnlessShown))
      list.rows.value = list.rows.value.filter((search) => search.id !== id)
    removing.delete(id)
  }

  const rows = computed(() => (list.state.value === 'failed' ? [] : list.rows.value))
  return { list, rows, defaultId, removing, switchTo, remove }
}
