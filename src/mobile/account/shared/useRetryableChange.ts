import { ifThere } from '@/common/http/sendOrConfirmDone'
import { isClearRefusal } from '@/common/http/serverRefusal'

/**
 * Changes the mobile number, the e-mail address, the account name or a password, and lets the user try again if
 * no response arrives.
 * The server may have made the change although the response was lost, and would then refuse a second request.
 * So a second attempt with the same value first asks the server with `isMade` whether it has this value
 * already. The attempt then counts as successful without another request.
 */
export function useRetryableChange(isMade: (value: string) => Promise<boolean>) {
  const unanswered = new Set<string>()

  return async function change(value: string, send: () => Promise<unknown>): Promise<void> {
    const mayBeMade = unanswered.has(value)
    if (mayBeMade && (await ifThere(isMade(value)))) return
    unanswered.add(value)
    try {
      await send()
    } catch (failure) {
      // If the server refuses the first attempt, nothing has changed. So the next attempt does not need to
      // check the current value first.
      if (!mayBeMade && isClearRefusal(failure)) unanswered.delete(value)
      throw failure
    }
  }
}
