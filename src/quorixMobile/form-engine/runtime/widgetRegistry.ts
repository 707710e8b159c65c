import { shallowReactive, type Component } from 'vue'
import type { FieldLogic, WidgetEntry } from './defineWidget'

/**
 * Creates the list of all widgets of one platform (phone or desktop). The code of a widget is loaded when a
 * form needs it for the first time.
 */
export function createWidgetRegistry(entries: WidgetEntry[]) {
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
     * Returns the component of a widget. Undefined while its code is loading, or if that has failed.
     * Reactive.
     */
    componentOf: (entry: WidgetEntry) => components.get(entry),
    /**
     * Returns a function that returns the additional code ("logic") of a field type. The returned function is
     * reactive, and returns undefined while the code is loading. If the type has no additional code,
     * `logicOf` itself returns undefined.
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
