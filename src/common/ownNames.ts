import { toRaw } from 'vue'

// A field may be called "constructor" or "toString". A plain object already has something under these names, and the
// null-prototype ones that haven't lack what designers' scripts call on them.

/** What a record has itself under a name that somebody has stored. */
export const ownValue = <Value>(record: Readonly<Record<string, Value>> | undefined, name: string) =>
  record && Object.prototype.hasOwnProperty.call(record, name) ? record[name] : undefined

/**
 * Gives a record values of its own, still unset, under those of the names that every object has. From then on it can be
 * read and written plainly.
 */
export function withOwnNames<Values extends object>(record: Values, names: readonly string[]): Values {
  const unset = { value: undefined, configurable: true, enumerable: true, writable: true }
  for (const name of names)
    if (name in Object.prototype && !Object.prototype.hasOwnProperty.call(record, name))
      Object.defineProperty(record, name, unset)
  return record
}

/** What a watched record holds under a name. Asked for "hasOwnProperty", Vue would give a function of its own. */
export const watchedValue = <Value>(record: Record<string, Value>, name: string): Value | undefined =>
  name === 'hasOwnProperty' && name in record ? ownValue(toRaw(record), name) : record[name]
