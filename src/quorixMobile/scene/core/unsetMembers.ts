// A stored scene holds null where nothing is set. In memory such members are absent, as the types have it. A scene goes
// back as it came, though, so their names stay with the part that had them: under a key that copies of the part take
// along, and that no text and no loop shows.
import { isRecord } from '@/common/json'

const UNSET = Symbol('unset members')

const unsetIn = (part: object) => (part as { [UNSET]?: string[] })[UNSET] ?? []

/** The parameters of a link are values, and an empty one is a parameter too. */
const VALUES = 'linkArgs'

function mapMembers(part: object, change: (value: unknown) => unknown): [string, unknown][] {
  return Object.entries(part).map(([name, value]) => [name, name === VALUES ? value : change(value)])
}

/** Of whatever the server or a designer has written: its unset members are absent. */
export function absentWhereUnset<T>(stored: T): T {
  if (Array.isArray(stored)) return stored.map(absentWhereUnset) as T
  if (!isRecord(stored)) return stored
  const members = mapMembers(stored, absentWhereUnset)
  const unset = [...unsetIn(stored), ...members.filter(([, value]) => value === null).map(([name]) => name)]
  const part = Object.fromEntries(members.filter(([, value]) => value !== null))
  return (unset.length ? { ...part, [UNSET]: unset } : part) as T
}

/** The same with null in the place of each that has not been set since. */
export function nullWhereUnset<T>(part: T): T {
  if (Array.isArray(part)) return part.map(nullWhereUnset) as T
  if (!isRecord(part)) return part
  return Object.fromEntries([
    ...unsetIn(part).map((name) => [name, null]),
    ...mapMembers(part, nullWhereUnset),
  ]) as T
}
