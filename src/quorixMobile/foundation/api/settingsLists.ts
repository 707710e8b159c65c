import { isRecord } from '@/common/json'

/**
 * Removes empty entries from a list of settings. When an administrator edits the list, empty entries can
 * remain.
 */
export const nonEmptyEntries = <Entry>(list: Entry[] | null | undefined): Entry[] | undefined =>
  list?.filter(isRecord)

/** Removes the empty entries from all lists in an object. Nested objects are included. */
export const withoutEmptyEntries = <Lists extends object>(lists: Lists): Lists => ({
  ...lists,
  ...Object.fromEntries(
    Object.entries(lists).map(([name, value]: [string, unknown]) => {
      if (Array.isArray(value)) return [name, nonEmptyEntries(value)]
      return [name, isRecord(value) ? withoutEmptyEntries(value) : value]
    }),
  ),
})
