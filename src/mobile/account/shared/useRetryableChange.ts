import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Changes the mobile number, e-mail address or account name, and lets the user try again if no response
 * arrives. The server may have made the change nevertheless, and would then refuse a second request. So
 * before a second attempt with the same value, `read` loads the current value. If it is already the new
 * value, no request is sent, and the change counts as successful.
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
    // Forget the value only if the server refuses the first attempt, because then nothing has changed. In all
    // other cases the change may have been made, and the next attempt must check this first.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
