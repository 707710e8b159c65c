// What units have stored about organisations and members, in addition to the data of the sample world
// (`simulator/world/`).
import type { OrganRecord, OrganUserRecord } from '@/common/types/organs'

export const organTypes = [
  { id: 'organ-type-department', organTypeName: '职能部门' },
  { id: 'organ-type-business', organTypeName: '业务部门' },
  { id: 'organ-type-branch', organTypeName: '分支机构' },
  { id: 'organ-type-project', organTypeName: '项目组' },
]

/** Further data about organisations, by organisation id. */
export const organDetails: Record<string, OrganRecord | undefined> = {
  'organ-sales': {
    organType: 'organ-type-business',
    organTypeName: '业务部门',
    organDesc: '负责客户开发、合同签订与回款跟进',
    organAdress: '杭州市滨江区江南大道 588 号 12 楼',
    homepageWebUrl: 'https://www.qinghe.example.com/sales',
    auditGroupFlag: '1',
    auditGroupName: '审核群(销售部)',
    autoAuditFlag: '0',
    auditIdentityList: [
      { identityId: 'identity-liqiang', identityName: '李强', userId: 'user-liqiang' },
      { identityId: 'identity-zhangmin', identityName: '张敏', userId: 'user-zhangmin' },
    ],
  },
  ...Object.fromEntries(
    ['organ-sales-east', 'organ-sales-south', 'organ-sales-north'].map((organId) => [
      organId,
      { organType: 'organ-type-branch', organTypeName: '分支机构' },
    ]),
  ),
}

type MemberDetails = Pick<OrganUserRecord, 'idCard' | 'email' | 'postType'>

/** Further data about members, by identity id. */
export const memberDetails: Record<string, MemberDetails | undefined> = {
  'identity-liqiang': {
    idCard: '330106198805120031',
    email: 'liqiang@example.com',
    postType: 'post-type-unit-1-1',
  },
}
