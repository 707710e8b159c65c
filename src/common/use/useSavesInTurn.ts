import { shallowRef, type ShallowRef } from 'vue'
import { alreadyShown } from '../http/failure'
import type { ResponseEnvelope } from '../types/envelope'

interface Setting<Value> {
  /** What the page shows. It changes at once, and falls back when a change is not saved. */
  shown: ShallowRef<Value | undefined>
  read: () => Promise<Value>
  save: (value: Value) => Promise<ResponseEnvelope>
  onRefused?: () => void
}

/** What the user changes, to be laid over whatever is in force when it is sent. */
type Change<Value> = (value: Value) => Value

/**
 * Saves the changes of a setting one save at a time, and together those that wait: side by side, an earlier one could
 * arrive later and win. What was refused goes out with no later one.
 */
export function useSavesInTurn<Value>({ shown, read, save, onRefused }: Setting<Value>) {
  /** Resolves, once nothing waits any more, with whether all of it was saved. */
  const saving = shallowRef<Promise<boolean>>()
  /** What the server holds, as far as is known. */
  let inForce: Value
  let waiting: Change<Value>[] = []
  /** The save that will take all that waits. */
  let next: Promise<boolean> | undefined

  /**
   * Gives what is in force afterwards. When only the answer was lost, falling back would show a protection that is no
   * longer there.
   */
  async function trySaving(value: Value): Promise<Value> {
    const answer = await save(value).catch(alreadyShown)
    if (answer) return answer.status === 200 ? value : inForce
    const stored = await read().catch(alreadyShown)
    return stored === undefined ? inForce : stored
  }

  async function saveWaiting(): Promise<boolean> {
    const sent = shown.value as Value
    waiting = []
    next = undefined
    inForce = await trySaving(sent)
    const isSaved = JSON.stringify(inForce) === JSON.stringify(sent)
    if (!isSaved) {
      shown.value = waiting.reduce((value, change) => change(value), inForce)
      onRefused?.()
    }
    return isSaved
  }

  function startNext(): Promise<boolean> {
    const earlier = saving.value ?? Promise.resolve(true)
    const own = earlier.then(saveWaiting)
    const all = Promise.all([earlier, own]).then((outcomes) => outcomes.every(Boolean))
    saving.value = all
    void all.then(() => {
      if (saving.value === all) saving.value = undefined
    })
    return own
  }

  /** Resolves with whether this change was saved. */
  function change(apply: Change<Value>): Promise<boolean> {
    if (!saving.value) inForce = shown.value as Value
    shown.value = apply(shown.value as Value)
    waiting.push(apply)
    return (next ??= startNext())
  }

  return { saving, change }
}
