// Members whom a unit has entered, but who are not connected to a user account yet.
import { COMPANY } from '../world/seeds/units'

export interface UnboundMember {
  id: string
  enterpriseId: string
  organId: string
  userName: string
  mobile: string
  userSex?: string
  userPhoto?: string
}

export const unboundMembers: UnboundMember[] = [
  {
    id: 'member-same-person',
    enterpriseId: COMPANY,
    organId: 'organ-product',
    userName: '许宁',
    mobile: '13800000019',
    userPhoto: 'portrait-man-1',
  },
  {
    id: 'member-same-name',
    enterpriseId: COMPANY,
    organId: 'organ-finance',
    userName: '许宁',
    mobile: '13900004127',
    userSex: '0',
  },
  {
    id: 'member-same-mobile',
    enterpriseId: COMPANY,
    organId: 'organ-service',
    userName: '徐宁',
    mobile: '13800000019',
    userSex: '1',
  },
]
