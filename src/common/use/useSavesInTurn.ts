import { shallowRef, type ShallowRef } from 'vue'
import { logUnlessShown } from '../http/failure'
import { isClearRefusal } from '../http/serverRefusal'

interface Setting<Value> {
  /** The value that the page shows. It changes immediately, and changes back if it could not be saved. */
  shown: ShallowRef<Value | undefined>
  read: () => Promise<Value>
  /**
   * If set, loads the newest value before each save. The user's changes are then applied to this value. Set
   * this if several people can change the setting, and a save sends all of its fields. Otherwise the save would
   * undo what the others have changed since the page was loaded. If the load fails, the known value is used.
   */
  readBeforeSave?: () => Promise<Value | null | undefined>
  save: (value: Value) => Promise<unknown>
  /** Called if a change was not saved, also if the server has not responded. */
  onRefused?: () => void
}

/**
 * A change that the user has made: a function that gets the old value and returns the new one. This function is
 * called again with the server's value if an earlier change could not be saved, or if somebody else has changed
 * the setting meanwhile.
 */
type Change<Value> = (value: Value) => Value

/**
 * Returns whether a value already contains these changes. Empty fields are ignored, because the server may
 * return null or no field at all for an empty text.
 */
function includesChanges<Value>(value: Value, changes: Change<Value>[]) {
  const textOf = (compared: Value) =>
    JSON.stringify(compared, (_key, field: unknown) => (field === '' ? undefined : field))
  return textOf(changes.reduce((changed, change) => change(changed), value)) === textOf(value)
}

/**
 * Saves the changes of a setting, one request at a time. Otherwise an older request could arrive last and
 * overwrite the newer value.
 * Changes that the user makes during a request are sent together in the next request. A change that the
 * server has refused is not sent again.
 */
export function useSavesInTurn<Value>({ shown, read, readBeforeSave, save, onRefused }: Setting<Value>) {
  /**
   * Undefined if nothing is being saved. Otherwise a promise that resolves when all requests have ended: with
   * true if all changes were saved, otherwise with false.
   */
  const saving = shallowRef<Promise<boolean>>()
  /** The value that the server has, as far as the page knows. */
  let serverValue: Value
  let waiting: Change<Value>[] = []
  /** The next request. It will contain all changes that are waiting. */
  let next: Promise<boolean> | undefined

  /**
   * Sends a value, and returns the value that the server has afterwards. If the response was lost, loads the value
   * from the server. Otherwise the page could, for example, show that a privacy setting is on although it is off.
   */
  async function trySaving(value: Value): Promise<Value> {
    try {
      await save(value)
      return value
    } catch (failure) {
      logUnlessShown(failure)
      if (isClearRefusal(failure)) return serverValue
    }
    const stored = await read().catch(logUnlessShown)
    return stored === undefined ? serverValue : stored
  }

  /** Shows the server's value, with the changes that have not been sent yet. */
  function showServerValue() {
    shown.value = waiting.reduce((value, change) => change(value), serverValue)
  }

  async function saveWaiting(): Promise<boolean> {
    const newest = await readBeforeSave?.().catch(logUnlessShown)
    if (newest) {
      serverValue = newest
      showServerValue()
    }
    const sent = shown.value as Value
    const changes = waiting
    waiting = []
    next = undefined
    serverValue = await trySaving(sent)
    if (serverValue === sent) return true
    showServerValue()
    const isSaved = includesChanges(serverValue, changes)
    if (!isSaved) onRefused?.()
    return isSaved
  }

  /**
   * Sends the next request after all earlier ones, and resolves with the outcome of this one request. `saving`
   * also waits for all earlier ones.
   */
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

  /** Changes the setting. Resolves with true if this change was saved, otherwise with false. */
  function change(apply: Change<Value>): Promise<boolean> {
    if (!saving.value) serverValue = shown.value as Value
    shown.value = apply(shown.value as Value)
    waiting.push(apply)
    return (next ??= startNext())
  }

  return { saving, change }
}
