import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * Sends a change of the mobile number, e-mail address or account name. If the response is lost, the server
 * may have made the change nevertheless. Then it would refuse the same change from now on. So before the next
 * attempt with the same value, `read` loads the current value. If that is already the new one, the change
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
    // Forgets the value only if the server has refused its first attempt. A refused second attempt does not
    // show whether the first one succeeded. After a success the value stays too, because the user may have
    // stopped waiting for the response.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
