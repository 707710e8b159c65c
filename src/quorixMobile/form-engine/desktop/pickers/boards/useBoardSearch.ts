import { shallowReactive, watch } from 'vue'
import { toast } from '@/common/ui/toast'
import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { getSearchBoardList, type Board } from '../../../runtime/api/boardApi'

const MAX_LENGTH = 20

/**
 * Searches work boards by name. Each search creates a new list, so a slow response to an earlier search is
 * never displayed.
 */
export function useBoardSearch() {
  const search = shallowReactive({
    text: '',
    /** Undefined if the user is not searching. The picker then shows the lists of boards instead. */
    results: undefined as LoadedList<Board> | undefined,
    start,
  })

  function start() {
    const { text } = search
    if (text.length > MAX_LENGTH) {
      search.text = ''
      return toast('输入看板名称过长，请重新输入！')
    }
    search.results = text ? useLoadedList(() => getSearchBoardList(text)) : undefined
    if (!text) toast('请输入看板名称！')
  }

  const hideResults = (text: string) => text || (search.results = undefined)
  watch(() => search.text, hideResults, { flush: 'sync' })
  return search
}
