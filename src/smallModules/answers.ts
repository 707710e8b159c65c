import { closeToast } from 'vant'
import { alreadyShown, isCancelled } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { whileLoading, whileSending } from '@/common/ui/loading/loading'
import { useOneSending } from '@/common/ui/loading/useOneSending'
import { toastFailure } from '@/common/ui/toast'
import { useBusy } from '@/common/use/useBusy'

export const messageOf = (answer: { message?: string }) => answer.message || '未知错误'

/** Whether the server said yes. If it did not, the user is told why. */
export function wasAccepted(answer: ResponseEnvelope): boolean {
  if (answer.status !== 200) toastFailure(messageOf(answer))
  return answer.status === 200
}

/** Requests that the user starts: one at a time, behind the loading layer. */
export function useSending() {
  const { busy, run } = useBusy()
  const once = useOneSending()

  /**
   * Resolves with the answer, if one came. A request that fails has been shown by its client; `onFailure` is for
   * screens with words of their own. Neither is called for a user who no longer waits.
   */
  const behind =
    (wait: <Answer>(request: () => Promise<Answer>) => Promise<Answer>) =>
    async <Answer>(
      request: () => Promise<Answer>,
      onAnswer: (answer: Answer) => unknown,
      onFailure?: (failure: unknown) => void,
    ) => {
      try {
        return await run(async () => {
          // What the last try said must not be taken for the answer to this one.
          closeToast()
          const answer = await wait(request)
          await onAnswer(answer)
          return answer
        })
      } catch (failure) {
        alreadyShown(failure)
        if (!isCancelled(failure)) onFailure?.(failure)
        return undefined
      }
    }

  return {
    busy,
    /** For what changes something on the server. */
    send: behind(whileSending),
    /** For what must not happen twice, as whatever adds something. `what` names it: see `useOneSending`. */
    sendOnce: (what: unknown) => behind((request) => once.send(request, undefined, what)),
    /** For what only reads, and can be cancelled. */
    ask: behind(whileLoading),
  }
}
