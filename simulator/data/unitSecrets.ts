import { SECRET } from './accounts'

/** What a unit keeps of one user beside their identity. */
export interface UnitSecrets {
  /** The unit's independent password. */
  password?: string
  failCount?: number
  /** The privacy flags as JSON text. */
  privilege?: string
}

/** By the unit's id and the user's, with a blank between them. */
export const unitSecrets: Record<string, UnitSecrets> = { 'unit-1 user-wangfang': { password: SECRET } }
