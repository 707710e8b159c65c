import type { Unit } from '../types'

export const COMPANY = 'unit-1'
export const ALUMNI = 'unit-2'
export const SECOND_COMPANY = 'unit-3'
export const SCHOOL = 'unit-4'
/** This unit has 2,000 members, to test whether trees and pickers are still fast enough. */
export const LARGE_COMPANY = 'unit-5'

export const units: Unit[] = [
  {
    enterpriseId: COMPANY,
    enterpriseName: '青禾科技有限公司',
    kind: 'company',
    businessType: 'MB02',
    enterpriseLogo: 'logo-company',
    gateway: 'business',
    guestUserIds: [],
  },
  {
    enterpriseId: ALUMNI,
    enterpriseName: '明德中学校友会',
    kind: 'alumni',
    businessType: 'MB04',
    enterpriseLogo: 'logo-alumni',
    gateway: 'unit2',
    guestUserIds: ['user-chenjie'],
  },
  {
    enterpriseId: SECOND_COMPANY,
    enterpriseName: '远山贸易有限公司',
    kind: 'company',
    enterpriseLogo: 'logo-second-company',
    gateway: 'unit3',
    guestUserIds: [],
  },
  {
    enterpriseId: SCHOOL,
    enterpriseName: '明德中学',
    kind: 'school',
    enterpriseLogo: 'logo-school',
    gateway: 'unit4',
    guestUserIds: [],
  },
  {
    enterpriseId: LARGE_COMPANY,
    enterpriseName: '华川物流集团有限公司',
    kind: 'company',
    enterpriseLogo: 'logo-group',
    gateway: 'unit5',
    guestUserIds: [],
  },
]
