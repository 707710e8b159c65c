import type { Db } from '../world/db'
import { findPerson, type Person } from '../world/people'

/** Every token contains the current generation. When the generation is increased, all older tokens expire. */
const tokenState = { generation: 1 }

export const tokenOf = (db: Db, person: Person): string =>
  `Bearer ${person.identityId}.${db(tokenState).generation}`

/** Returns the person to whom a token belongs. Undefined if the token is invalid or has expired. */
export function personOfToken(db: Db, token: string | undefined): Person | undefined {
  const [, identityId] = /^Bearer (.+)\.\d+$/.exec(token ?? '') ?? []
  const person = findPerson(db.everywhere, identityId)
  return person && tokenOf(db, person) === token ? person : undefined
}

export const expireTokens = (db: Db) => void db(tokenState).generation++
