import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Changes the mobile number, e-mail address or account name, and lets the user try again if no response
 * arrives.
 * The server may have made the change although the response was lost, and would then refuse a second request.
 * So a second attempt with the same value first loads the current value with `read`. If the change has
 * already been made, the attempt counts as successful without another request.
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
    // If the server refuses the first attempt, nothing has changed. So the next attempt does not need to
    // check the current value first.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
