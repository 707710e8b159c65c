/** The data of a simulated backend, in memory. */
export interface Db {
  /**
   * Returns this backend's own copy of a seed. A seed is the sample data with which every backend starts.
   * Requests may change the copy. Call `db(seed)` again in each request handler, because a reset replaces all
   * copies.
   * If a seed is large or contains dates, pass a function that creates it.
   */
  <Seed extends object>(seed: Seed | (() => Seed)): Seed
  /**
   * The id of a unit. If set, the functions in `simulator/world/` find no organisations, members or work of
   * other units. The gateway of a single unit uses such a limited `Db`.
   */
  readonly enterpriseId?: string
  /** The same data without the limit to one unit, for responses that may contain data of other units. */
  readonly everywhere: Db
}

export function createDb(): { db: Db; reset: () => void } {
  const copies = new Map<object, object>()

  function copyOf<Seed extends object>(seed: Seed | (() => Seed)): Seed {
    if (!copies.has(seed)) copies.set(seed, typeof seed === 'function' ? seed() : structuredClone(seed))
    return copies.get(seed) as Seed
  }

  const db = copyOf as Db
  Object.assign(db, { everywhere: db })
  return { db, reset: () => copies.clear() }
}

/** Returns the same data, limited to one unit, for the gateway of this unit. */
export const dbOfUnit = (db: Db, enterpriseId: string): Db =>
  Object.assign(<Seed extends object>(seed: Seed | (() => Seed)) => db(seed), {
    enterpriseId,
    everywhere: db.everywhere,
  })

/** Returns true if `db` may read the data of this unit. */
export const dbMayReadUnit = (db: Db, enterpriseId: string) =>
  !db.enterpriseId || db.enterpriseId === enterpriseId

/** Returns only the rows of units whose data `db` may read. */
export const readableRows = <Row extends { enterpriseId: string }>(db: Db, rows: Row[]): Row[] =>
  rows.filter((row) => dbMayReadUnit(db, row.enterpriseId))

const serial = { last: 0 }

/**
 * Returns a new id, for example "task-new-1". It is different from all ids in seeds, and it is never used
 * again, even if the row is removed.
 */
export const newId = (db: Db, kind: string): string => `${kind}-new-${++db(serial).last}`
