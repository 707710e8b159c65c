import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Changes the mobile number, e-mail address or account name. If no response arrives, the user can try again.
 * The server may have made the change although the response was lost. It would then refuse a second request.
 * So before a second attempt with the same value, `read` loads the current value. If the change has already
 * been made, no request is sent, and the attempt counts as successful.
 */
export function useRetryableChange(
  read: () => Promise<string | undefined>,
): (value: string, send: () => Promise<ResponseEnvelope>) => Promise<ResponseEnvelope> {
  const unanswered = new Set<string>()

  return async function change(
    value: string,
    send: () => Promise<ResponseEnvelope>,
  ): Promise<ResponseEnvelope> {
    const mayBeMade = unanswered.has(value)
    if (mayBeMade && (await ifThere(read())) === value) return { status: 200, data: undefined }
    unanswered.add(value)
    const answer = await send()
    // If the server refuses the first attempt, nothing has changed, so the value is forgotten. In all other
    // cases the change may have been made. The next attempt must then check the current value first.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
