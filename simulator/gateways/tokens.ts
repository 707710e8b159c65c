import { people, type Person } from '../data/people'
import type { Db } from './service'

/** Tokens of an older generation have expired. */
const tokenState = { generation: 1 }

export const tokenOf = (db: Db, person: Person) => `Bearer ${person.identityId}.${db(tokenState).generation}`

export const personOfToken = (db: Db, token: string | null | undefined) =>
  db(people).find((person) => tokenOf(db, person) === token)

export const expireTokens = (db: Db) => void db(tokenState).generation++
