import { isRecord } from '@/common/json'

/**
 * Removes empty entries from a list of settings. Such entries can remain when an administrator edits the
 * list.
 */
export const entriesOf = <Entry>(list: Entry[] | null | undefined) => list?.filter(isRecord)

/** Removes the empty entries from every list in an object, and from the lists in its nested objects. */
export const withoutEmptyEntries = <Lists extends object>(lists: Lists): Lists => ({
  ...lists,
  ...Object.fromEntries(
    Object.entries(lists).map(([name, value]: [string, unknown]) => {
      if (Array.isArray(value)) return [name, entriesOf(value)]
      return [name, isRecord(value) ? withoutEmptyEntries(value) : value]
    }),
  ),
})
