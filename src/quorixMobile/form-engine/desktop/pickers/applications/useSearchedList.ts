import { shallowReactive } from 'vue'
import type { LoadedList } from '@/common/use/loadedList'

export interface TitledList<Row> {
  title?: string
  rows: LoadedList<Row>
  /** The search leaves it whole. */
  isWhole?: boolean
}

/** One list on show, narrowed to the rows whose name holds the text that was last searched for. */
export function useSearchedList<Row>(nameOf: (row: Row) => string | null | undefined) {
  const list = shallowReactive({
    shown: undefined as TitledList<Row> | undefined,
    /** As it is typed. */
    text: '',
    wanted: '',
    type: (text: string) => void (list.text = text),
    search: () => void (list.wanted = list.text),
    forgetSearch: () => void (list.text = list.wanted = ''),
    /** A list that has come anew is whole; the typed text stays for the next search. */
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
