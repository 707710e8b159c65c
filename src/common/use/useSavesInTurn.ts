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

/**
 * Saves the changes of a setting one at a time, and of several that wait only the last: side by side, an earlier one
 * could arrive later and win.
 */
export function useSavesInTurn<Value>({ shown, read, save, onRefused }: Setting<Value>) {
  /** Resolves with whether the newest change was saved. */
  const saving = shallowRef<Promise<boolean>>()

  /**
   * Gives what is in force afterwards. When only the answer was lost, falling back would show a protection that is no
   * longer there.
   */
  async function trySaving(value: Value, lastSaved: Value): Promise<Value> {
    const answer = await save(value).catch(alreadyShown)
    if (answer) return answer.status === 200 ? value : lastSaved
    const stored = await read().catch(alreadyShown)
    return stored === undefined ? lastSaved : stored
  }

  async function saveUntilCurrent(lastSaved: Value): Promise<boolean> {
    const sent = shown.value as Value
    const inForce = await trySaving(sent, lastSaved)
    if (shown.value !== sent) return saveUntilCurrent(inForce)
    saving.value = undefined
    const isSaved = JSON.stringify(inForce) === JSON.stringify(sent)
    if (!isSaved) {
      shown.value = inForce
      onRefused?.()
    }
    return isSaved
  }

  /** Resolves with whether the newest change was saved, once all are. */
  function change(value: Value): Promise<boolean> {
    const before = shown.value as Value
    shown.value = value
    return (saving.value ??= saveUntilCurrent(before))
  }

  return { saving, change }
}
