// Creates new units. Like every unit of the simulator, a new unit has its own gateway. Its creator becomes
// its administrator.
import { unitCategories, categoryLabelOrCompany } from '../data/unitCategories'
import { ensureUnitMember } from '../world/membership'
import { findPerson } from '../world/people'
import type { Unit } from '../world/types'
import { addUnit } from '../world/units'
import { gatewayUrl } from './hosts'
import type { Db } from './service'
import { tokenOf } from './tokens'
import { changeProfile, publicFacts, type StoredProfile } from './unitProfile'

/**
 * Makes the creator of a new unit its administrator. Send the result only to the creator, because it contains
 * the creator's token for the unit's gateway.
 */
export function enterNewUnitAsAdmin(
  db: Db,
  unit: Unit,
  userId: string,
  port: string,
): ReturnType<typeof publicFacts> & { domainGatewayUrl: string; token: string | undefined } {
  const { identityId } = ensureUnitMember(db, { userId, enterpriseId: unit.enterpriseId, role: 'admin' })
  const person = findPerson(db, identityId)
  return {
    ...publicFacts(db, unit),
    domainGatewayUrl: gatewayUrl(unit.gateway, port),
    token: person && tokenOf(db, person),
  }
}

export function createUnit(db: Db, enterpriseName: string, profile: StoredProfile): Unit {
  const category = unitCategories.find(({ value }) => value === profile.enterpriseCategory)
  const unit = addUnit(db, {
    enterpriseName,
    kind: category?.type === 'xiaoyou' ? 'alumni' : 'company',
    enterpriseLogo: 'logo-none',
  })
  changeProfile(db, unit, {
    ...profile,
    enterpriseCategoryName: categoryLabelOrCompany(profile.enterpriseCategory),
  })
  return unit
}
