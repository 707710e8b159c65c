import { shallowReactive } from 'vue'
import type { LoadedList } from '@/common/use/loadedList'

export interface TitledList<Row> {
  title?: string
  rows: LoadedList<Row>
  /** If set, the search does not filter this list. */
  isWhole?: boolean
}

/** The state of a list with a search box. Only rows whose name contains the searched text are shown. */
export function useSearchedList<Row>(nameOf: (row: Row) => string | null | undefined) {
  const list = shallowReactive({
    shown: undefined as TitledList<Row> | undefined,
    /** The text in the search box. It filters the list only after the user has started the search. */
    text: '',
    wanted: '',
    type: (text: string) => void (list.text = text),
    search: () => void (list.wanted = list.text),
    forgetSearch: () => void (list.text = list.wanted = ''),
    /**
     * Shows another list, or the same list after it was loaded again. All rows are displayed. The text in the
     * search box stays there, but does not filter the new list until the user starts the search.
     */
    renew(shown: TitledList<Row> | undefined) {
      list.wanted = ''
      list.shown = shown
    },
    get found(): LoadedList<Row> | undefined {
      const { shown, wanted } = list
      if (!shown || shown.isWhole || !wanted) return shown?.rows
      const { rows, hasFailed, reload } = shown.rows
      return { rows: rows?.filter((row) => nameOf(row)?.includes(wanted)), hasFailed, reload }
    },
  })
  return list
}

export type SearchedList<Row> = ReturnType<typeof useSearchedList<Row>>
