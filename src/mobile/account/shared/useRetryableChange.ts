import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Lets the user retry a change of the mobile number, e-mail address or account name. If a response was lost,
 * the server may have made the change nevertheless, and would refuse to make it twice. So before the next
 * attempt with the same value, `read` loads the current value. If that is already the new value, the change
 * counts as successful and is not sent again.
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
    // If the server refuses the first attempt, it has not made the change, so the value is forgotten. If it
    // refuses a later attempt, an earlier one may have succeeded. After a success the value stays too,
    // because the user may have stopped waiting for the response.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
