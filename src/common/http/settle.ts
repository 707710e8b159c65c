import { isNo, isVerdict } from './verdict'

/** Things that this page has sent. Who closes and reopens a form still meets what its last try has done. */
const tried = new Set<string>()

/**
 * Sends what can be done only once, as a decision or a deletion. If an earlier try got no answer, a refusal may mean that
 * it has done the thing: that counts as settled, and this resolves without an answer. `isDone` looks where the server may
 * have another reason to refuse.
 */
export async function settle<Answer>(
  thing: string,
  send: () => Promise<Answer>,
  isDone: () => Promise<boolean> = () => Promise.resolve(true),
): Promise<Answer | undefined> {
  const wasTried = tried.has(thing)
  // A phone without a network sends nothing.
  if (navigator.onLine) tried.add(thing)
  try {
    return await send()
  } catch (error) {
    const isJudged = isVerdict(error)
    if (isJudged && wasTried && (await isDone())) return undefined
    if (isJudged || (isNo(error) && !wasTried)) tried.delete(thing)
    throw error
  }
}

/**
 * For a look at how things stand, as after a try without an answer. Nothing where the server says that there is nothing,
 * or nothing for this user; one that fails by itself doesn't know.
 */
export async function ifThere<Found>(look: Promise<Found>): Promise<Found | undefined> {
  try {
    return await look
  } catch (error) {
    if (isVerdict(error)) return undefined
    throw error
  }
}

export const recordIfThere = async <Data>(answer: Promise<{ data: Data }>) => (await ifThere(answer))?.data

/** For `isDone` of a deletion. */
export const isGone = async (record: Promise<{ data: unknown }>) => !(await recordIfThere(record))
