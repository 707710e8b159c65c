import { getCurrentScope, shallowRef, watch } from 'vue'
import type { FieldLogic } from './defineWidget'
import type { Field, ValueChange } from './types'

/**
 * Marks a change that the form has made by loading or restoring stored values. Such a change does not fill
 * other fields. The mark is an entry in the list `causes` of the change.
 */
export const LOADED = {}

/**
 * Some field types have additional code (their "logic"). Runs this code as soon as it has loaded, and tells
 * it about every change of the value.
 */
export function createFieldLogic(loadedLogic: () => FieldLogic | undefined) {
  const lifetime = getCurrentScope()
  const state = shallowRef<unknown>()
  const listeners: ((change: ValueChange) => void)[] = []
  let lastChange: ValueChange | undefined

  function tell(change: ValueChange) {
    lastChange = change
    listeners.forEach((listener) => listener(change))
  }

  function run(field: Field) {
    state.value = lifetime?.run(() => loadedLogic()?.(field))
    // The value may have changed while the code was still loading. The code must react to that change, too.
    if (lastChange) tell(lastChange)
  }

  return {
    state,
    tell,
    listen: (listener: (change: ValueChange) => void) => void listeners.push(listener),
    start(field: Field) {
      if (loadedLogic()) run(field)
      else watch(loadedLogic, () => run(field), { flush: 'sync', once: true })
    },
  }
}
