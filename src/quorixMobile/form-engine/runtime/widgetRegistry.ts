import { shallowReactive, type Component } from 'vue'
import type { FieldLogic, WidgetEntry } from './defineWidget'

/** The widgets of one platform. The code of each is fetched when the first form needs it. */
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
    /** Reactive; nothing for a widget whose code did not load. */
    componentOf: (entry: WidgetEntry) => components.get(entry),
    /** Nothing for a type without logic; else a reactive getter, which gives nothing until the code is there. */
    logicOf: (type: string) => byType.get(type)?.loadLogic && (() => logics.get(type)),
    /** Never fails. Gives nothing when there is nothing to wait for. */
    loadWidgets: (types: string[]) => {
      const wanted = new Set(types.flatMap((type) => byType.get(type) ?? []))
      const missing = [...wanted].filter((entry) => !components.has(entry))
      return missing.length ? Promise.all(missing.map(load)) : undefined
    },
  }
}
