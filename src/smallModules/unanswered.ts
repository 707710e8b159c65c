// A try without an answer may have done what it was to do. Whoever tries again finds out here.
import { isCancelled, Refusal } from '@/common/http/failure'
import { ifThere, settle } from '@/common/http/settle'
import type { ResponseEnvelope } from '@/common/types/envelope'

const DONE = { status: 200, data: undefined }

type Answer<Data> = Promise<ResponseEnvelope<Data | undefined>>

/** `settle` for these modules' clients, which resolve with most refusals. What is settled counts as accepted. */
export async function settleAnswer<Data>(
  thing: string,
  request: () => Promise<ResponseEnvelope<Data>>,
  isDone?: () => Promise<boolean>,
): Answer<Data> {
  let refused: ResponseEnvelope<Data> | undefined

  async function send() {
    const answer = await request()
    // Status 0 is somebody else's page in place of the answer, and settles nothing.
    if (!answer.status || answer.status === 200) return answer
    refused = answer
    throw new Refusal(answer)
  }
  try {
    return (await settle(thing, send, isDone)) ?? DONE
  } catch (failure) {
    if (refused) return refused
    throw failure
  }
}

/** Sends what adds something to the server. `onRefused` is called when it surely has added nothing. */
export async function sendNew<Data>(
  request: () => Promise<ResponseEnvelope<Data>>,
  onRefused: () => void,
): Promise<ResponseEnvelope<Data>> {
  try {
    const answer = await request()
    if (answer.status && answer.status !== 200) onRefused()
    return answer
  } catch (failure) {
    // Only what was cancelled may have been added: see `creates`.
    if (!isCancelled(failure)) onRefused()
    throw failure
  }
}

/** What this page has asked for and the server may have done, with the first try's way to find out. */
const added = new Map<string, () => Promise<boolean>>()

/**
 * `sendNew` where another try for the same `thing` looks first whether it is there, and then counts as accepted. Where
 * nobody may look, it is sent.
 */
export async function addOnce<Data>(
  thing: string,
  isThere: () => Promise<boolean>,
  request: () => Promise<ResponseEnvelope<Data>>,
): Answer<Data> {
  const look = added.get(thing)
  if (look && (await ifThere(look()))) return DONE
  if (!look) added.set(thing, isThere)
  return sendNew(request, () => added.delete(thing))
}

/** For a page that stays: it may add another one like it. */
export const allowAnother = (thing: string) => void added.delete(thing)
