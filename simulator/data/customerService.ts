import { COMPANY, SCHOOL } from '../world/units'

/** The other units have no customer service. */
export const serviceGroups = [
  {
    enterpriseId: COMPANY,
    customName: '青禾科技客服',
    csSessionId: 'service-company',
    customMobile: '4008001234',
    agentId: 'identity-zhangmin',
  },
  // It answers in writing only.
  {
    enterpriseId: SCHOOL,
    customName: '明德中学招生咨询',
    csSessionId: 'service-school',
    agentId: 'identity-zhouwen',
  },
]
