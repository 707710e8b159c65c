import { ifThere } from '@/common/http/settle'
import type { ResponseEnvelope } from '@/common/types/envelope'

/**
 * For a change of what the user signs in with. When its answer got lost, it may have been made, and a second one would be
 * refused for ever: so the next try of the same looks first. `read` gives what is in force.
 */
export function useChangeOnce(read: () => Promise<string | undefined>) {
  const unanswered = new Set<string>()

  return async function change(
    value: string,
    send: () => Promise<ResponseEnvelope>,
  ): Promise<ResponseEnvelope> {
    const mayBeMade = unanswered.has(value)
    if (mayBeMade && (await ifThere(read())) === value) return { status: 200, data: undefined }
    unanswered.add(value)
    const answer = await send()
    // A yes may come when nobody waits for it any more, and a refused second try says nothing of the first.
    if (!mayBeMade && answer.status && answer.status !== 200) unanswered.delete(value)
    return answer
  }
}
