// If there was no response to a request, the server may still have done what was requested. When the user
// tries again, these functions find out whether it was done, if that is possible.
import { isCancelled, Refusal } from '@/common/http/failure'
import { ifThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

const DONE = { status: 200, data: undefined }

type Answer<Data> = Promise<ResponseEnvelope<Data | undefined>>

/**
 * Sends an action that is possible only once, such as a deletion. An earlier attempt may have succeeded
 * although there was no response. The server then refuses this attempt, and this function resolves with a
 * successful response.
 * This is `sendOrConfirmDone` for the clients of the small modules, which also resolve if the server rejects
 * a request.
 */
export async function requestOrConfirmDone<Data>(
  thing: string,
  request: () => Promise<ResponseEnvelope<Data>>,
  isDone?: () => Promise<boolean>,
): Answer<Data> {
  let refused: ResponseEnvelope<Data> | undefined

  async function send() {
    const answer = await request()
    // Status 0 means that the body was no valid response, for example a proxy's error page. It does not tell
    // whether the action was done.
    if (!answer.status || answer.status === 200) return answer
    refused = answer
    throw new Refusal(answer)
  }
  try {
    return (await sendOrConfirmDone(thing, send, isDone)) ?? DONE
  } catch (failure) {
    if (refused) return refused
    throw failure
  }
}

/**
 * Sends a request that adds something on the server. Calls `onRefused` if the server has certainly added
 * nothing.
 */
export async function sendCreateRequest<Data>(
  request: () => Promise<ResponseEnvelope<Data>>,
  onRefused: () => void,
): Promise<ResponseEnvelope<Data>> {
  try {
    const answer = await request()
    if (answer.status && answer.status !== 200) onRefused()
    return answer
  } catch (failure) {
    // If there was no response, the request also fails as cancelled (see `creates`), and the server may have
    // added something. After any other failure, it has not.
    if (!isCancelled(failure)) onRefused()
    throw failure
  }
}

/**
 * The things that this page has tried to add. They may exist on the server, even if there was no response.
 * Each value is a function that checks whether the thing exists.
 */
const added = new Map<string, () => Promise<boolean>>()

/**
 * Like `sendCreateRequest`, but a second attempt for the same `thing` first checks whether it already exists.
 * If it does, nothing is sent, and the result is a successful response. If the user has no right to check
 * this, the request is sent.
 */
export async function addOnce<Data>(
  thing: string,
  isThere: () => Promise<boolean>,
  request: () => Promise<ResponseEnvelope<Data>>,
): Answer<Data> {
  const look = added.get(thing)
  if (look && (await ifThere(look()))) return DONE
  if (!look) added.set(thing, isThere)
  return sendCreateRequest(request, () => added.delete(thing))
}

/**
 * Call this if the page stays open after something was added. Otherwise, the user could not add the same
 * thing a second time.
 */
export const allowAddingAgain = (thing: string) => void added.delete(thing)
