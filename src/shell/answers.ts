import { closeToast } from 'vant'
import { alreadyShown } from '@/common/http/failure'
import type { ResponseEnvelope } from '@/common/types/envelope'
import { whileLoading } from '@/common/ui/loading/loading'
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

  /**
   * Resolves with the answer, if one came. A request that fails has been shown by its client; `onFailure` is for
   * screens with words of their own.
   */
  async function send<Answer>(
    request: () => Promise<Answer>,
    onAnswer: (answer: Answer) => unknown,
    onFailure?: (failure: unknown) => void,
  ) {
    try {
      return await run(async () => {
        // What the last try said must not be taken for the answer to this one.
        closeToast()
        const answer = await whileLoading(request)
        await onAnswer(answer)
        return answer
      })
    } catch (failure) {
      alreadyShown(failure)
      onFailure?.(failure)
      return undefined
    }
  }

  return { busy, send }
}
