import type { LoginInfo } from '@/common/types/user'
import { units, type Person } from '../data/people'
import { gatewayUrl } from './hosts'
import type { Db } from './service'
import { tokenOf } from './tokens'

/** The record of a person who has signed in, with a valid token. */
export function loginInfoOf(db: Db, person: Person, port: number | string): LoginInfo {
  const unit = db(units).find(({ enterpriseId }) => enterpriseId === person.enterpriseId)
  return {
    ...person,
    enterpriseName: unit?.enterpriseName,
    businessType: unit?.businessType,
    token: tokenOf(db, person),
    businessGatewayUrl: gatewayUrl(unit?.gateway ?? 'business', port),
    messageCenterGatewayUrl: gatewayUrl('message', port),
    messageGatewayUrl: gatewayUrl('message', port),
    personalGatewayUrl: gatewayUrl('personal', port),
    helperCenterGatewayUrl: gatewayUrl('help', port),
    helperCenterUrl: gatewayUrl('help', port),
  }
}
