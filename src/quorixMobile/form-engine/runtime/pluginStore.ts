import type { FormPlugin } from '../core/types'
import type { Field, FieldScope } from './types'

/**
 * Returns a function that returns the same object for the same plugin in the same form or table row, and calls `create` for
 * the first time. (A plugin is a request that an administrator has added to a form.) If several table rows shared the object
 * and changed together, only one of them would get its response.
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
