import { isRecord } from '@/common/json'

/** Designers leave empty entries behind in their lists. */
export const entriesOf = <Entry>(list: Entry[] | null | undefined) => list?.filter(isRecord)

/** The same for each list of a record. */
export const withoutEmptyEntries = <Lists extends object>(lists: Lists): Lists => ({
  ...lists,
  ...Object.fromEntries(
    Object.entries(lists).flatMap(([name, list]) => (Array.isArray(list) ? [[name, entriesOf(list)]] : [])),
  ),
})
