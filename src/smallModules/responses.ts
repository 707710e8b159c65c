import { logUnlessShown, isCancelled } from '@/common/http/failure'
import { whileLoading, whileSending } from '@/common/ui/loading/loading'
import { useRefuseDoubleSending } from '@/common/ui/loading/useRefuseDoubleSending'
import { closeToast } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'

/** Sends requests that the user has started. Only one runs at a time, and a loading layer covers the page. */
export function useSending() {
  const { busy, run } = useBusy()
  const once = useRefuseDoubleSending()

  /**
   * Creates a function that sends a request and passes the response to `onAnswer`. The function resolves with
   * the response, or with undefined if the request has failed.
   * A request also fails if the server rejects it. The client has then already shown an error message. Use
   * `onFailure` only if the screen must do something else, too. If it shows a general text, it must not replace the
   * server's reason: see `isExplained` and `toastRefusal`. `onFailure` is not called if the user has cancelled the
   * request.
   */
  const createSender =
    (wait: <Answer>(request: () => Promise<Answer>) => Promise<Answer>) =>
    async <Answer>(
      request: () => Promise<Answer>,
      onAnswer: (answer: Answer) => unknown,
      onFailure?: (failure: unknown) => void,
    ) => {
      try {
        return await run(async () => {
          // Closes the toast of the previous attempt. Otherwise the user may think that it belongs to the new
          // attempt.
          closeToast()
          const answer = await wait(request)
          await onAnswer(answer)
          return answer
        })
      } catch (failure) {
        logUnlessShown(failure)
        if (!isCancelled(failure)) onFailure?.(failure)
        return undefined
      }
    }

  return {
    busy,
    /** For requests that change something on the server. */
    send: createSender(whileSending),
    /**
     * For requests that must not be sent twice, for example because they add something. `key` identifies the
     * action: see `useRefuseDoubleSending`.
     */
    sendOnce: (key: unknown) => createSender((request) => once.send(request, { key })),
    /** For requests that only load data. The user can cancel them. */
    ask: createSender(whileLoading),
  }
}
