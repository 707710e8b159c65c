import { ifThere } from '@/common/http/settle'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * For a change of what the user signs in with. When its answer got lost, it may have been made, and a second one would be
 * refused for ever: so the next try of the same looks first. `read` gives what is in force.
 */
export function useChangeOnce(read: () => Promise<string | undefined>) {
  let unanswered: string | undefined

  return async function change(
    value: string,
    send: () => Promise<ResponseEnvelope>,
  ): Promise<ResponseEnvelope> {
    const isMade = unanswered === value && (await ifThere(read())) === value
    if (isMade) return { status: 200, data: undefined }
    unanswered = value
    const answer = await send()
    // A yes may come when nobody waits for it any more.
    if (answer.status && answer.status !== 200) unanswered = undefined
    return answer
  }
}
