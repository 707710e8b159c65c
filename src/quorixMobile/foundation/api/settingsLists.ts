import { isRecord } from '@/common/json'

/** Designers leave empty entries behind in their lists. */
export const entriesOf = <Entry>(list: Entry[] | null | undefined) => list?.filter(isRecord)

/** The same for each list of a record, and of the records in it. */
export const withoutEmptyEntries = <Lists extends object>(lists: Lists): Lists => ({
  ...lists,
  ...Object.fromEntries(
    Object.entries(lists).map(([name, value]: [string, unknown]) => {
      if (Array.isArray(value)) return [name, entriesOf(value)]
      return [name, isRecord(value) ? withoutEmptyEntries(value) : value]
    }),
  ),
})
