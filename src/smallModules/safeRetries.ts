// Functions for requests that got no response. The server may have made the change anyway. When the user
// tries again, these functions first find out whether the change already exists. This is not always possible.
import { isCancelled, Refusal } from '@/common/http/failure'
import { ifThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

const DONE = { status: 200, data: undefined }

type Answer<Data> = Promise<ResponseEnvelope<Data | undefined>>

/**
 * Sends a request for an action that is possible only once, such as a deletion. If the response to an earlier
 * attempt was lost, the action may already be done. The server then refuses the second attempt, and this
 * function resolves as if it had succeeded. Use this function, not `sendOrConfirmDone`, with the clients of
 * the small modules: their promises also resolve if the server refuses a request.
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
 * Sends a request that adds something on the server. Calls `onNothingAdded` if the server has certainly added
 * nothing.
 */
export async function sendCreateRequest<Data>(
  request: () => Promise<ResponseEnvelope<Data>>,
  onNothingAdded: () => void,
): Promise<ResponseEnvelope<Data>> {
  try {
    const answer = await request()
    if (answer.status && answer.status !== 200) onNothingAdded()
    return answer
  } catch (failure) {
    // A request without a response rejects with a "cancelled" error (see `creates`). In this case the server
    // may have added something. After any other error, the server has certainly added nothing.
    if (!isCancelled(failure)) onNothingAdded()
    throw failure
  }
}

/**
 * The things that this page has tried to add. They may exist on the server, even if there was no response.
 * Each value is a function that checks whether the thing exists.
 */
const added = new Map<string, () => Promise<boolean>>()

/**
 * Like `sendCreateRequest`, but does not add the same `thing` twice. Before a second attempt, `isThere`
 * checks whether the thing exists. If it exists, nothing is sent, and the function resolves as if the request
 * had succeeded. If the server refuses this check, the request is sent.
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
 * After something was added, `addOnce` ignores further requests for the same thing. If the page stays open
 * and the user may add the same thing again on purpose, call this function first.
 */
export const allowAddingAgain = (thing: string) => void added.delete(thing)
