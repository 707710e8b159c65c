import type { GatewayName } from '../gateways/hosts'

export interface Unit {
  enterpriseId: string
  enterpriseName: string
  businessType: string
  gateway: GatewayName
}

export const units: Unit[] = [
  { enterpriseId: 'unit-1', enterpriseName: '青禾科技有限公司', businessType: 'MB02', gateway: 'business' },
  { enterpriseId: 'unit-2', enterpriseName: '明德中学校友会', businessType: 'MB04', gateway: 'unit2' },
]

export const organs = [
  { organId: 'organ-sales', organName: '销售部', enterpriseId: 'unit-1' },
  { organId: 'organ-office', organName: '综合办公室', enterpriseId: 'unit-1' },
  { organId: 'organ-product', organName: '产品研发部', enterpriseId: 'unit-1' },
  { organId: 'organ-alumni', organName: '2008届', enterpriseId: 'unit-2' },
]

function person(loginName: string, realName: string, mobile: string, organId: string, userType = '0') {
  const { organName = '', enterpriseId = '' } = organs.find((organ) => organ.organId === organId) ?? {}
  const ids = { identityId: `identity-${loginName}`, userId: `user-${loginName}` }
  return { ...ids, loginName, realName, mobile, userType, organId, organName, enterpriseId }
}

export type Person = ReturnType<typeof person>

export const people: Person[] = [
  person('wangfang', '王芳', '13800000001', 'organ-sales', '1'),
  person('liqiang', '李强', '13800000002', 'organ-sales'),
  person('zhangmin', '张敏', '13800000003', 'organ-office'),
  person('chenjie', '陈杰', '13800000004', 'organ-product'),
  person('zhaolei', '赵磊', '13800000005', 'organ-alumni', '1'),
]

/** Who is signed in unless the side panel or a test says otherwise. */
export const DEFAULT_IDENTITY = 'identity-wangfang'
