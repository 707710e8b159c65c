import { isServerRefusal, isClearRefusal } from './serverRefusal'

/**
 * The actions that this page has sent, unless the server has clearly rejected them. The list is shared by all
 * forms, because a user may close a form, open it again and repeat the action.
 */
const tried = new Set<string>()

/**
 * Sends an action that is possible only once, such as a decision or a deletion. The first attempt may succeed
 * although its response is lost. If the user then tries again, the server may refuse, because the action is
 * already done. In this case, the function resolves with undefined instead of failing. If the server may have
 * other reasons to refuse, pass `isDone` to check whether the action was really done. `thing` is a key that
 * identifies the action.
 */
export async function sendOrConfirmDone<Answer>(
  thing: string,
  send: () => Promise<Answer>,
  isDone: () => Promise<boolean> = () => Promise.resolve(true),
): Promise<Answer | undefined> {
  const wasTried = tried.has(thing)
  // While the phone is offline, no request is sent. So this does not count as an attempt.
  if (navigator.onLine) tried.add(thing)
  try {
    return await send()
  } catch (error) {
    const isRefused = isClearRefusal(error)
    if (isRefused && wasTried && (await isDone())) return undefined
    if (isRefused || (isServerRefusal(error) && !wasTried)) tried.delete(thing)
    throw error
  }
}

/**
 * Resolves with the record that `look` loads. Resolves with undefined if the server says that the record does
 * not exist, or that this user may not see it. Fails if no response arrived or the server had an internal
 * error, because then the state is unknown. Use it, for example, to check the state after an attempt without
 * a response.
 */
export async function ifThere<Found>(look: Promise<Found>): Promise<Found | undefined> {
  try {
    return await look
  } catch (error) {
    if (isClearRefusal(error)) return undefined
    throw error
  }
}

/** Like `ifThere`, for a response whose `data` is the record. */
export const recordIfThere = async <Data>(answer: Promise<{ data: Data }>) => (await ifThere(answer))?.data

/** Returns whether a record no longer exists. Use it as `isDone` of `sendOrConfirmDone` for a deletion. */
export const isGone = async (record: Promise<{ data: unknown }>) => !(await recordIfThere(record))
