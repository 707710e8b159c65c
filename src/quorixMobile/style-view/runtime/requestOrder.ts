import { keepLoadContext } from '@/common/http/backgroundReload'
import { logUnlessShown } from '@/common/http/failure'
import { useLatest } from '@/common/use/useLatest'

/** A request for rows. Either `show` or `fail` is called afterwards, or neither if the response is no longer needed. */
interface RowRequest<Response> {
  load: () => Promise<Response>
  show: (response: Response) => void
  fail: (error: unknown) => void
}

/**
 * Decides which responses a list shows if several requests are pending at the same time. For example, the user may search or
 * scroll down while the page reloads the list in the background.
 */
export function createRequestOrder() {
  /** How many requests of the user have been sent. */
  let count = 0
  /** The request that the user waits for now. */
  let awaited: Promise<void> | undefined
  const latestSilent = useLatest()

  /** Sends a request that the user waits for. The responses to all earlier requests are then ignored. */
  function request<Response>({ load, show, fail }: RowRequest<Response>): Promise<void> {
    const number = ++count
    const isLatest = () => number === count
    async function run() {
      try {
        const response = await load()
        if (isLatest()) show(response)
      } catch (error) {
        logUnlessShown(error)
        if (isLatest()) fail(error)
      }
      if (isLatest()) awaited = undefined
    }
    awaited = run()
    return awaited
  }

  /**
   * Reloads the rows that are shown, although the user has not asked for it. Requests of the user come first: the reload
   * waits for a pending one. If the user sends another request during the reload, the reload starts again, because its response
   * does not contain the new rows.
   */
  async function reloadSilently<Response>({ load, show, fail }: RowRequest<Response>): Promise<void> {
    const isLatest = latestSilent.start()
    const inThisLoad = keepLoadContext()
    try {
      for (;;) {
        while (awaited) await awaited
        const before = count
        const response = await inThisLoad(load)
        if (!isLatest()) return
        if (count === before) return show(response)
      }
    } catch (error) {
      logUnlessShown(error)
      if (isLatest()) fail(error)
    }
  }

  return { request, reloadSilently, isLoading: () => !!awaited }
}
