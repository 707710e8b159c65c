import { shallowReactive, type Component } from 'vue'
import type { FieldLogic, WidgetEntry } from './defineWidget'

/**
 * Creates the list of all widgets of one platform (phone or desktop). The code of a widget is loaded when a
 * form needs it for the first time.
 */
export function createLazyWidgetRegistry(entries: WidgetEntry[]) {
  const byType = new Map(entries.flatMap((entry) => entry.types.map((type) => [type, entry] as const)))
  const components = shallowReactive(new Map<WidgetEntry, Component>())
  const logics = shallowReactive(new Map<string, FieldLogic>())

  const load = (entry: WidgetEntry) =>
    Promise.all([entry.load(), entry.loadLogic?.()]).then(
      ([module, logic]) => {
        if (logic) entry.types.forEach((type) => logics.set(type, logic))
        components.set(entry, module.default)
      },
      (error: unknown) => console.error(`The widget "${entry.types.join()}" did not load.`, error),
    )

  return {
    types: [...byType.keys()],
    entryOf: (type: string) => byType.get(type),
    /**
     * Returns the component of a widget. Undefined while the code is loading, or if loading has failed. The
     * result is reactive.
     */
    componentOf: (entry: WidgetEntry) => components.get(entry),
    /**
     * Returns a getter for the additional code ("logic") of a field type, or undefined if the type has no
     * such code. The getter is reactive. It returns undefined while the code is loading.
     */
    logicOf: (type: string) => byType.get(type)?.loadLogic && (() => logics.get(type)),
    /**
     * Loads the code of these widget types. Returns undefined if all of it is already loaded. The promise
     * never rejects.
     */
    loadWidgets: (types: string[]) => {
      const wanted = new Set(types.flatMap((type) => byType.get(type) ?? []))
      const missing = [...wanted].filter((entry) => !components.has(entry))
      return missing.length ? Promise.all(missing.map(load)) : undefined
    },
  }
}
