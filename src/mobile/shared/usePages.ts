import type { Page, Paging, ResponseEnvelope } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import { dataOf, toastUnread } from '@/smallModules/read/useReading'

interface PagesOptions<Row> {
  load: (paging: Paging) => Promise<ResponseEnvelope<Page<Row> | null>>
  failureText: string
  pageSize?: number
  keyOf?: (row: Row) => unknown
}

/** A list of the backend, page by page from the start. A failed or refused page says so and can be asked for again. */
export function usePages<Row>({ load, failureText, pageSize = 20, keyOf }: PagesOptions<Row>) {
  const list = usePagedList<Row>({
    pageSize,
    keyOf,
    async load(paging) {
      try {
        return dataOf(await load(paging))
      } catch (failure) {
        toastUnread(failure, failureText)
        throw failure
      }
    },
  })
  void list.reload()
  return list
}
