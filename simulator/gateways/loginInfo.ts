import type { LoginInfo } from '@/common/types/user'
import { accounts } from '../data/accounts'
import type { Person } from '../world/people'
import { findUnit } from '../world/units'
import { gatewayUrl } from './hosts'
import type { Db } from './service'
import { tokenOf } from './tokens'
import { withNullForMissingFields } from './unsetFields'

/** Returns the login data of a person who has signed in, with a valid token. */
export function loginInfoOf(db: Db, person: Person, port: number | string): LoginInfo {
  const unit = findUnit(db, person.enterpriseId)
  // A person without a unit only has a gateway if `hostUnitId` is set.
  const home = unit ?? findUnit(db, person.hostUnitId)
  return withNullForMissingFields<LoginInfo>({
    ...person,
    email: db(accounts).find(({ loginName }) => loginName === person.loginName)?.email,
    enterpriseName: unit?.enterpriseName,
    enterpriseLogo: unit?.enterpriseLogo,
    businessType: person.businessType ?? unit?.businessType,
    token: tokenOf(db, person),
    businessGatewayUrl: home && gatewayUrl(home.gateway, port),
    messageCenterGatewayUrl: gatewayUrl('message', port),
    messageGatewayUrl: gatewayUrl('message', port),
    personalGatewayUrl: gatewayUrl('personal', port),
    helperCenterGatewayUrl: gatewayUrl('help', port),
    helperCenterUrl: gatewayUrl('help', port),
  })
}
