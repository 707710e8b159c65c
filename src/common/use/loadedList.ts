import { markRaw } from 'vue'
import { useLoad } from './useLoad'

/** A list that is fetched in one piece. Its getters are reactive. */
export interface LoadedList<Row> {
  /** Nothing until the answer has come. */
  readonly rows: Row[] | undefined
  readonly hasFailed: boolean
  /** Why it has failed, if that is known. */
  readonly failure?: unknown
  readonly reload: () => Promise<void>
}

/** One list out of an answer that may hold several. */
export function listIn<Answer, Row>(
  { value, failure, reload }: ReturnType<typeof useLoad<Answer>>,
  rowsOf: (answer: Answer) => Row[] | null | undefined,
): LoadedList<Row> {
  return markRaw({
    get rows() {
      return value.value === undefined ? undefined : (rowsOf(value.value) ?? [])
    },
    get hasFailed() {
      return failure.value !== undefined
    },
    get failure() {
      return failure.value
    },
    reload,
  })
}

/** Asks at once. Without a request, as when there is nothing to ask about, the list is empty. */
export const useLoadedList = <Row>(request: () => Promise<{ data?: Row[] | null }> | undefined) =>
  listIn(
    useLoad(async () => (await request())?.data ?? []),
    (rows) => rows,
  )
