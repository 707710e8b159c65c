// Functions that make it safe to try again after a response was lost. The server may have made the change
// although the page got no response. When the user tries again, these functions find out, where possible,
// whether the change already exists.
import { isCancelled, Refusal } from '@/common/http/failure'
import { ifThere } from '@/common/http/sendOrConfirmDone'
import type { ResponseEnvelope } from '@/common/types/envelope'

const DONE = { status: 200, data: undefined }

type Answer<Data> = Promise<ResponseEnvelope<Data | undefined>>

/**
 * Sends a request that adds something on the server. Calls `onNothingAdded` if the request has failed and the
 * server has added nothing. After a lost response, nobody knows this, so `onNothingAdded` is not called.
 */
export async function sendCreateRequest<Data>(
  request: () => Promise<ResponseEnvelope<Data>>,
  onNothingAdded: () => void,
): Promise<ResponseEnvelope<Data>> {
  try {
    const answer = await request()
    // A request with the option `errorNext` also resolves if the server has refused it.
    if (answer.status && answer.status !== 200) onNothingAdded()
    return answer
  } catch (failure) {
    // Does not call `onNothingAdded` after a "cancelled" error. This error can also mean that the response
    // was lost (see `again` in `HttpRequest`), and the server may have added something. The same applies to an
    // unreadable response, which has the status 0.
    if (!isCancelled(failure) && !(failure instanceof Refusal && !failure.status)) onNothingAdded()
    throw failure
  }
}

/** The things that this page has tried to add. They may exist on the server, even if there was no response. */
const added = new Set<string>()

/**
 * Like `sendCreateRequest`, but does not add the same thing twice if the first response was lost. `thing` is
 * a text that identifies the new thing.
 * Before a second attempt, `isThere` checks whether the thing already exists on the server. If it exists, no
 * request is sent, and the function resolves as if the request had succeeded.
 */
export async function addOnce<Data>(
  thing: string,
  isThere: () => Promise<boolean>,
  request: () => Promise<ResponseEnvelope<Data>>,
): Answer<Data> {
  if (added.has(thing) && (await ifThere(isThere()))) return DONE
  added.add(thing)
  return sendCreateRequest(request, () => added.delete(thing))
}

/**
 * Makes `addOnce` send a request for this thing again. Call this function after the thing was added, so that
 * the user can add the same thing again on purpose. Otherwise `addOnce` would send nothing, because the thing
 * already exists.
 */
export const allowAddingAgain = (thing: string) => void added.delete(thing)
