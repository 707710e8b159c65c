import { toRaw } from 'vue'

// Administrators may name a field "constructor" or "toString". Every plain object inherits a value with such
// a name. The functions in this file ignore inherited values. Objects without a prototype would inherit
// nothing, but we cannot use them: administrators' scripts call inherited functions on our records.

/**
 * Returns the field `name` of a record, where the name comes from stored data. Ignores what every object
 * inherits, such as "constructor".
 */
export const ownValue = <Value>(record: Readonly<Record<string, Value>> | undefined, name: string) =>
  record && Object.prototype.hasOwnProperty.call(record, name) ? record[name] : undefined

/**
 * Prepares a record for fields such as "constructor", whose names also exist on every plain object. For each
 * such name, this function adds a field with the value undefined to the record. After that, normal code can
 * read and write these fields.
 */
export function shadowInheritedNames<Values extends object>(
  record: Values,
  names: readonly string[],
): Values {
  const unset = { value: undefined, configurable: true, enumerable: true, writable: true }
  for (const name of names)
    if (name in Object.prototype && !Object.prototype.hasOwnProperty.call(record, name))
      Object.defineProperty(record, name, unset)
  return record
}

/**
 * Returns a field of a reactive record. For the name "hasOwnProperty", Vue would otherwise return a function
 * of its own.
 */
export const watchedValue = <Value>(record: Record<string, Value>, name: string): Value | undefined =>
  name === 'hasOwnProperty' && name in record ? ownValue(toRaw(record), name) : record[name]
