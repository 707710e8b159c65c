// Functions that make it safe to try again after a response was lost. The server may have made the change
// although the page got no response. When the user tries again, these functions find out, where possible,
// whether the change already exists.
import { isCancelled, Refusal } from '@/common/http/failure'
import { ifThere, sendOrConfirmDone } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

const DONE = { status: 200, data: undefined }

type Answer<Data> = Promise<ResponseEnvelope<Data | undefined>>

/**
 * Sends a request for an action that is possible only once, such as a deletion. Example: the record was
 * deleted, but the response was lost, so the user tries again. The server refuses, because the record no
 * longer exists. This function then resolves as if the second attempt had succeeded.
 * Use this function, not `sendOrConfirmDone`, with the clients in `clients.ts`. These clients also resolve if
 * the server refuses a request, but `sendOrConfirmDone` expects an error.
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
    // If the response was lost, the request fails with a "cancelled" error (see `creates`), and the server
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
 * Like `sendCreateRequest`, but does not add the same thing twice. `thing` is a key that identifies what is
 * added. Before a second attempt, `isThere` checks whether the first attempt has added it. If so, nothing is
 * sent, and the function resolves as if the request had succeeded.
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
 * Call this function before the user adds the same thing again on purpose, while the page stays open.
 * Otherwise `addOnce` would send nothing, because the thing already exists.
 */
export const allowAddingAgain = (thing: string) => void added.delete(thing)
