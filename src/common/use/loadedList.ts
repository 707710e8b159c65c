import { markRaw } from 'vue'
import { useLoad } from './useLoad'

/** A list that is loaded with a single request. Its properties are reactive. */
export interface LoadedList<Row> {
  /** Undefined until the list has loaded. */
  readonly rows: Row[] | undefined
  readonly hasFailed: boolean
  /** The reason why loading has failed, if it is known. */
  readonly failure?: unknown
  readonly reload: () => Promise<void>
}

/**
 * Creates a `LoadedList` from the state of a request (`useLoad`). `rowsOf` returns the rows from the
 * response, which may contain several lists.
 */
export function toLoadedList<Answer, Row>(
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

/**
 * Loads a list immediately. If `request` returns undefined, because there is nothing to load, the list is
 * empty.
 */
export const useLoadedList = <Row>(
  request: () => Promise<{ data?: Row[] | null }> | undefined,
): LoadedList<Row> =>
  toLoadedList(
    useLoad(async () => (await request())?.data ?? []),
    (rows) => rows,
  )
