import { memberDetails } from '../data/organDetails'
import { findOrgan } from '../world/organs'
import type { Person } from '../world/people'
import type { Db } from './service'
import { findMember } from './signIn/members'

export const sexCodes = { 男: '1', 女: '0' }

/** Returns the details of a person that other members of the unit can see. */
export function personDetails(db: Db, person: Person) {
  const { identityId, userId, realName, userSexName, organIds, enterpriseName, postName } = person
  return {
    ...person,
    userName: realName,
    email: db(memberDetails)[identityId]?.email || findMember(db.everywhere, userId)?.account.email,
    sexName: userSexName,
    userSex: userSexName && sexCodes[userSexName],
    userIdentityList: organIds.map((id) => ({
      enterpriseName,
      organName: findOrgan(db, id)?.organName,
      postName,
    })),
  }
}
