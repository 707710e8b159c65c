interface Person {
  identityId?: string
}

interface Picks<Entry> {
  /** The people who were selected when the picker opened. */
  before: Entry[]
  /** The people whom the user has confirmed in the picker. */
  picked: Entry[]
}

/**
 * Returns the list of people to save after the user has selected or removed some of them in a picker. Use this
 * function if the request replaces the whole list. `stored` is the list that the server has now. It may differ
 * from `before`, because colleagues may have added or removed people since the page was loaded. These changes
 * are kept.
 */
export function applyPicks<Entry extends Person>(stored: Entry[], { before, picked }: Picks<Entry>): Entry[] {
  const isIn = (list: Entry[], { identityId }: Entry) => list.some((entry) => entry.identityId === identityId)
  return [
    ...picked.filter((person) => isIn(stored, person) || !isIn(before, person)),
    ...stored.filter((person) => !isIn(picked, person) && !isIn(before, person)),
  ]
}
