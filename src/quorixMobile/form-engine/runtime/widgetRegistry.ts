import { shallowReactive, type Component } from 'vue'
import type { WidgetEntry } from './defineWidget'

/** The widgets of one platform. The code of each is fetched when the first form needs it. */
export function createWidgetRegistry(entries: WidgetEntry[]) {
  const byType = new Map(entries.flatMap((entry) => entry.types.map((type) => [type, entry] as const)))
  const components = shallowReactive(new Map<WidgetEntry, Component>())

  const load = (entry: WidgetEntry) =>
    entry.load().then(
      (module) => void components.set(entry, module.default),
      (error: unknown) => console.error(`The widget "${entry.types.join()}" did not load.`, error),
    )

  return {
    entryOf: (type: string) => byType.get(type),
    /** Reactive; nothing for a widget whose code did not load. */
    componentOf: (entry: WidgetEntry) => components.get(entry),
    /** Never fails. Gives nothing when there is nothing to wait for. */
    loadWidgets: (types: string[]) => {
      const wanted = new Set(types.flatMap((type) => byType.get(type) ?? []))
      const missing = [...wanted].filter((entry) => !components.has(entry))
      return missing.length ? Promise.all(missing.map(load)) : undefined
    },
  }
}
