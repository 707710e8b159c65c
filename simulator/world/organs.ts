import { readableRows, dbMayReadUnit, type Db } from './db'
import { organs, posts } from './seeds/organs'
import type { Organ } from './types'

/** The sample data. To add or remove organisations and posts, change `db(organs)` and `db(posts)`. */
export { organs, posts }

/** Returns the organisations of a unit. The root comes first, and every parent comes before its children. */
export const organsOf = (db: Db, enterpriseId: string): Organ[] =>
  readableRows(db, db(organs)).filter((organ) => organ.enterpriseId === enterpriseId)

export function findOrgan(db: Db, organId: string | undefined): Organ | undefined {
  const organ = db(organs).find((candidate) => candidate.organId === organId)
  return organ && dbMayReadUnit(db, organ.enterpriseId) ? organ : undefined
}

/**
 * Returns an organisation. If `id` is the id of a unit, returns the root organisation of this unit, because
 * the real services do so, too.
 */
export const organOrRoot = (db: Db, id: string): Organ | undefined => findOrgan(db, id) ?? organsOf(db, id)[0]

export const childOrgans = (db: Db, organId: string): Organ[] =>
  readableRows(db, db(organs)).filter(({ parentId }) => parentId === organId)

/** Returns all organisations from the root down to this one. */
export function pathTo(db: Db, organId: string | undefined): Organ[] {
  const organ = findOrgan(db, organId)
  return organ ? [...pathTo(db, organ.parentId), organ] : []
}

/** Returns the names from the root down to the organisation, for example "青禾科技有限公司/销售部/华东大区". */
export const pathNameOf = (db: Db, organId: string | undefined): string =>
  pathTo(db, organId)
    .map(({ organName }) => organName)
    .join('/')

export const postsOf = (db: Db, enterpriseId: string) =>
  readableRows(db, db(posts)).filter((post) => post.enterpriseId === enterpriseId)
