import { getCurrentScope, shallowRef, watch } from 'vue'
import type { Field, ValueChange } from './types'
import type { FieldLogic } from './widgetRegistry'

/**
 * Marks the changes that are made when the user cancels the editing of a table row ("取消"). Such a change does not fill
 * other cells, because their values are restored, too. The mark is an entry in the list `causes` of the change.
 */
export const UNDONE = {}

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

export type LogicRunner = ReturnType<typeof createFieldLogic>
