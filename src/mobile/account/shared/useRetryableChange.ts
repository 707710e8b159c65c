import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Lets the user repeat a change of the mobile number, e-mail address or account name. The response to the
 * first attempt may be lost although the server has made the change. The server would refuse a second
 * request. So before a second attempt with the same value, `read` loads the current value. If it is already
 * the new value, nothing is sent, and the change is successful.
 */
export function useRetryableChange(read: () => Promise<string | undefined>) {
  const unanswered = new Set<string>()

  return async function change(
    value: string,
    send: () => Promise<ResponseEnvelope>,
  ): Promise<ResponseEnvelope> {
    const mayBeMade = unanswered.has(value)
    if (mayBeMade && (await ifThere(read())) === value) return { status: 200, data: undefined }
    unanswered.add(value)
    const answer = await send()
    // The value is removed only if the server refuses the first attempt, because the server has then not
    // changed anything. If the server refuses a later attempt, an earlier attempt may have succeeded, so the
    // value stays. It also stays after a success, because the user may have stopped waiting and may try
    // again.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
