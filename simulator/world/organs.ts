import { knownRows, knowsUnit, type Db } from './db'
import { organs, posts } from './seeds/organs'
import type { Organ } from './types'

/** The stores themselves, for whoever adds or removes a row. */
export { organs, posts }

/** Parents before their children; the first is the root. */
export const organsOf = (db: Db, enterpriseId: string) =>
  knownRows(db, db(organs)).filter((organ) => organ.enterpriseId === enterpriseId)

export function findOrgan(db: Db, organId: string | undefined) {
  const organ = db(organs).find((candidate) => candidate.organId === organId)
  return organ && knowsUnit(db, organ.enterpriseId) ? organ : undefined
}

/** To the services a unit's id stands for its root. */
export const organOrRoot = (db: Db, id: string) => findOrgan(db, id) ?? organsOf(db, id)[0]

export const childOrgans = (db: Db, organId: string) =>
  knownRows(db, db(organs)).filter(({ parentId }) => parentId === organId)

/** From the root down to the organisation itself. */
export function pathTo(db: Db, organId: string | undefined): Organ[] {
  const organ = findOrgan(db, organId)
  return organ ? [...pathTo(db, organ.parentId), organ] : []
}

/** "青禾科技有限公司/销售部/华东大区" */
export const pathNameOf = (db: Db, organId: string | undefined) =>
  pathTo(db, organId)
    .map(({ organName }) => organName)
    .join('/')

export const postsOf = (db: Db, enterpriseId: string) =>
  knownRows(db, db(posts)).filter((post) => post.enterpriseId === enterpriseId)
