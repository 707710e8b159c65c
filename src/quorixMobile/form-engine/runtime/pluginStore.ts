import type { FormPlugin } from '../core/types'
import type { Field, FieldScope } from './types'

/**
 * Keeps an object for each plugin (a request that an administrator has added to a form). Each table row has its own objects.
 * If several rows shared them and changed together, only one row would get its response.
 * Returns the function that finds the object. If there is none yet, it calls `create`.
 */
export function createPluginStore<Entry>(create: (field: Field) => Entry) {
  const entriesIn = new WeakMap<FieldScope, Map<FormPlugin, Entry>>()
  return (field: Field, plugin: FormPlugin): Entry => {
    const entries = entriesIn.get(field.scope) ?? new Map<FormPlugin, Entry>()
    const entry = entries.get(plugin) ?? create(field)
    entriesIn.set(field.scope, entries.set(plugin, entry))
    return entry
  }
}
