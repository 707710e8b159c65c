import { getCurrentScope, shallowRef, watch } from 'vue'
import type { FieldLogic } from './defineWidget'
import type { Field, ValueChange } from './types'

/** Among the causes of a change: a host put stored values into the form. */
export const LOADED = {}

/** Runs the logic of a field's type as soon as its code is there, and tells it of changes. */
export function createFieldLogic(codeOf: () => FieldLogic | undefined) {
  const lifetime = getCurrentScope()
  const state = shallowRef<unknown>()
  const listeners: ((change: ValueChange) => void)[] = []
  let lastChange: ValueChange | undefined

  function tell(change: ValueChange) {
    lastChange = change
    listeners.forEach((listener) => listener(change))
  }

  function run(field: Field) {
    state.value = lifetime?.run(() => codeOf()?.(field))
    // A preset can be quicker than the code that has to react to it.
    if (lastChange) tell(lastChange)
  }

  return {
    state,
    tell,
    listen: (listener: (change: ValueChange) => void) => void listeners.push(listener),
    start(field: Field) {
      if (codeOf()) run(field)
      else watch(codeOf, () => run(field), { flush: 'sync', once: true })
    },
  }
}
