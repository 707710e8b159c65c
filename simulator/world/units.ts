// Every gateway may read the whole list of units, because the registry publishes this list.
import type { Db } from './db'
import { organs, rootOf } from './seeds/organs'
import { units } from './seeds/units'
import type { Unit } from './types'

export { ALUMNI, COMPANY, LARGE_COMPANY, SCHOOL, SECOND_COMPANY } from './seeds/units'

export const allUnits = (db: Db): Unit[] => db(units)

export const findUnit = (db: Db, enterpriseId: string | undefined): Unit | undefined =>
  db(units).find((unit) => unit.enterpriseId === enterpriseId)

export const unitAtGateway = (db: Db, gateway: string): Unit | undefined =>
  db(units).find((unit) => unit.gateway === gateway)

/** Adds a new unit with its root organisation. The gateway of the unit works immediately. */
export function addUnit(db: Db, details: Omit<Unit, 'enterpriseId' | 'gateway' | 'guestUserIds'>): Unit {
  const number = db(units).length + 1
  const unit: Unit = {
    ...details,
    enterpriseId: `unit-${number}`,
    gateway: `unit${number}`,
    guestUserIds: [],
  }
  db(units).push(unit)
  db(organs).push(rootOf(unit))
  return unit
}
