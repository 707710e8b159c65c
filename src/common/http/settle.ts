import { isNo, unlessRefused } from './failure'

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
    if (!isNo(error)) throw error
    if (wasTried && (await isDone())) return undefined
    tried.delete(thing)
    throw error
  }
}

/** For `isDone` of a deletion. */
export const isGone = async (record: Promise<{ data: unknown }>) => !(await unlessRefused(record))?.data
