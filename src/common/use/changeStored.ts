import { VARovaru } from '../bridge/VARovaru'
import { withNullFieldsRestored, readJson, withoutNullFields } from '../json'

const PATIENCE_MS = 5000

const FAULT_TEXTS = {
  silent: '本地数据暂时无法访问，请重试',
  unreadable: '本地数据无法读取',
}

/**
 * Thrown if the shell's storage does not respond, or if a stored list is unreadable. The user has not been
 * told yet. The message can be shown to the user.
 */
export class StorageFailure extends Error {
  readonly fault: keyof typeof FAULT_TEXTS

  constructor(fault: StorageFailure['fault']) {
    super(FAULT_TEXTS[fault])
    this.fault = fault
  }
}

/**
 * The last read or write of each storage key. A new read or write waits until the previous one with the same
 * key has ended.
 * Other web views do not wait, and may write at the same time. So each read or write must be short.
 */
const queues = new Map<string, Promise<unknown>>()

function inTurn<Result>(key: string, step: () => Result | Promise<Result>): Promise<Result> {
  const result = (queues.get(key) ?? Promise.resolve()).then(step)
  const ended = result.catch(() => {})
  queues.set(key, ended)
  return result
}

const askStorage = (type: 'getStorage' | 'setStorage', request: { key: string; value?: unknown }) =>
  new Promise<unknown>((resolve, reject) => {
    const timer = setTimeout(() => reject(new StorageFailure('silent')), PATIENCE_MS)
    VARovaru.performNativeMethodWithCustomKey(type, request, (answer) => {
      clearTimeout(timer)
      resolve(answer)
    })
  })

async function read<Entry>(key: string): Promise<Entry[]> {
  const answer = await askStorage('getStorage', { key })
  const stored = answer ? readJson(answer) : null
  if (stored === null || stored === '') return []
  if (!Array.isArray(stored)) throw new StorageFailure('unreadable')
  // Null entries are left out. No page expects them, and a single one could make the whole list unusable.
  return withoutNullFields(stored.filter((entry) => entry !== null)) as Entry[]
}

const write = (key: string, list: unknown[]) =>
  askStorage('setStorage', { key, value: withNullFieldsRestored(list) })

/**
 * Reads a list from the shell's storage, after all changes that were requested earlier. The entries are not
 * checked.
 */
export const readStored = <Entry>(key: string): Promise<Entry[]> => inTurn(key, () => read<Entry>(key))

/**
 * Reads, changes and writes a list in the shell's storage as one step, and returns the new list. Nothing is
 * written if the list cannot be read, or if `change` throws to reject the change.
 */
export function changeStored<Entry>(key: string, change: (list: Entry[]) => Entry[]): Promise<Entry[]> {
  let confirmation: Promise<unknown> | undefined
  const changed = inTurn(key, async () => {
    const list = change(await read<Entry>(key))
    confirmation = write(key, list)
    return list
  })
  // The caller does not wait until the shell has confirmed the write. Otherwise a late confirmation would
  // look like a failure, and the user would add the entry a second time. Only the next read or write of this
  // key waits for the confirmation.
  void inTurn(key, () => confirmation)
  return changed
}

/**
 * Overwrites a list in the shell's storage, even if it is unreadable. Only for restoring a backup after the
 * user has confirmed.
 */
export async function replaceStored(key: string, list: unknown[]): Promise<void> {
  await inTurn(key, () => write(key, list))
}
