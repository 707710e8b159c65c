import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Changes the mobile number, the e-mail address, the account name or a password, and lets the user try again if
 * no response arrives.
 * The server may have made the change although the response was lost, and would then refuse a second request.
 * So a second attempt with the same value first asks the server with `isMade` whether it has this value
 * already. The attempt then counts as successful without another request.
 */
export function useRetryableChange(
  isMade: (value: string) => Promise<boolean>,
): (value: string, send: () => Promise<ResponseEnvelope>) => Promise<ResponseEnvelope> {
  const unanswered = new Set<string>()

  return async function change(
    value: string,
    send: () => Promise<ResponseEnvelope>,
  ): Promise<ResponseEnvelope> {
    const mayBeMade = unanswered.has(value)
    if (mayBeMade && (await ifThere(isMade(value)))) return { status: 200, data: undefined }
    unanswered.add(value)
    const answer = await send()
    // If the server refuses the first attempt, nothing has changed. So the next attempt does not need to
    // check the current value first.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
