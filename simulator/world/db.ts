/** A backend's records in memory. */
export interface Db {
  /**
   * The backend's own changeable copy of a seed, made when it is first asked for. A seed that is large or holds
   * dates is a function. Call it inside a handler: a reset makes new copies.
   */
  <Seed extends object>(seed: Seed | (() => Seed)): Seed
  /** Set on a unit's gateway, where the accessors know nothing of other units. */
  readonly enterpriseId?: string
  /** The same records without that limit, for an answer that rightly reaches into other units. */
  readonly everywhere: Db
}

export function createDb() {
  const copies = new Map<object, object>()

  function copyOf<Seed extends object>(seed: Seed | (() => Seed)): Seed {
    if (!copies.has(seed)) copies.set(seed, typeof seed === 'function' ? seed() : structuredClone(seed))
    return copies.get(seed) as Seed
  }

  const db = copyOf as Db
  Object.assign(db, { everywhere: db })
  return { db, reset: () => copies.clear() }
}

/** The records as one unit's gateway sees them. */
export const dbOfUnit = (db: Db, enterpriseId: string): Db =>
  Object.assign(<Seed extends object>(seed: Seed | (() => Seed)) => db(seed), {
    enterpriseId,
    everywhere: db.everywhere,
  })

/** Whether what belongs to this unit is known here. */
export const knowsUnit = (db: Db, enterpriseId: string) =>
  !db.enterpriseId || db.enterpriseId === enterpriseId

/** The rows of a store that are known here. */
export const knownRows = <Row extends { enterpriseId: string }>(db: Db, rows: Row[]) =>
  rows.filter((row) => knowsUnit(db, row.enterpriseId))

const serial = { last: 0 }

/** An id that no seed has and that never comes again, also when rows are removed: "task-new-1". */
export const newId = (db: Db, kind: string) => `${kind}-new-${++db(serial).last}`
