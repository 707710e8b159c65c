import { SECRET } from './accounts'

/** What a unit stores about one user in addition to the user's identity. */
export interface UnitSecrets {
  /** The separate password that the user has for this unit. */
  password?: string
  failCount?: number
  /** The user's privacy settings as JSON text. */
  privilege?: string
}

/** Each key consists of the unit's id and the user's id, separated by a space. */
export const unitSecrets: Record<string, UnitSecrets> = { 'unit-1 user-wangfang': { password: SECRET } }
