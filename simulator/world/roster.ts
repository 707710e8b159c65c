// Stores all users and identities. Most members of a unit are generated. They are only added when a search or
// a list of members needs them.
import { dbMayReadUnit, type Db } from './db'
import { castIdentities, castUsers } from './seeds/cast'
import { crowdOf } from './seeds/crowd'
import { units } from './seeds/units'
import type { Identity, User } from './types'

const roster = () => ({
  users: new Map(structuredClone(castUsers).map((user) => [user.userId, user])),
  identities: new Map(structuredClone(castIdentities).map((identity) => [identity.identityId, identity])),
  unitsToFill: new Set(units.map(({ enterpriseId }) => enterpriseId)),
})

export const addUser = (db: Db, user: User) => void db(roster).users.set(user.userId, user)

export const addIdentity = (db: Db, identity: Identity) =>
  void db(roster).identities.set(identity.identityId, identity)

export const removeIdentity = (db: Db, identityId: string) => void db(roster).identities.delete(identityId)

function fill(db: Db, enterpriseId: string) {
  if (!db(roster).unitsToFill.delete(enterpriseId)) return
  for (const { user, identity } of crowdOf(enterpriseId)) {
    addUser(db, user)
    addIdentity(db, identity)
  }
}

/**
 * Calls `look` until it finds something. After each call without a result, adds the generated people of one
 * more unit and tries again.
 */
function search<Found>(db: Db, look: () => Found | undefined): Found | undefined {
  for (const enterpriseId of db(roster).unitsToFill) {
    const found = look()
    if (found) return found
    fill(db, enterpriseId)
  }
  return look()
}

export const findUser = (db: Db, userId: string): User | undefined =>
  search(db, () => db(roster).users.get(userId))

export const findUserWhere = (db: Db, matches: (user: User) => boolean): User | undefined =>
  search(db, () => [...db(roster).users.values()].find(matches))

export function findIdentity(db: Db, identityId: string): Identity | undefined {
  const identity = search(db, () => db(roster).identities.get(identityId))
  return identity && dbMayReadUnit(db, identity.enterpriseId) ? identity : undefined
}

const knownIdentities = (db: Db, matches: (identity: Identity) => boolean) =>
  [...db(roster).identities.values()].filter((one) => matches(one) && dbMayReadUnit(db, one.enterpriseId))

export function identitiesOfUnit(db: Db, enterpriseId: string): Identity[] {
  fill(db, enterpriseId)
  return knownIdentities(db, (identity) => identity.enterpriseId === enterpriseId)
}

/** Returns the identities of a user. The user signs in with the first one. */
export const identitiesOfUser = (db: Db, userId: string): Identity[] =>
  findUser(db, userId) ? knownIdentities(db, (identity) => identity.userId === userId) : []
