// Invitations to join a company or an association. A member has already entered the data of the invited user.
// The user has to confirm these data.
import { ALUMNI, COMPANY, LARGE_COMPANY } from '../world/units'

export interface Invitation {
  inviteId: string
  userId: string
  enterpriseId: string
  organId: string
  /**
   * "1" and "4": the user accepts or refuses. "2" and "3": the user only confirms that they have seen the
   * invitation.
   */
  inviteType: string
  /** The identity of the member who has entered the data. */
  inviterId: string
  title: string
  columns: [name: string, value: string][]
  /** Undefined until the user has responded. */
  answer?: 'accepted' | 'seen' | 'refused'
  refuseReason?: string
}

const INVITED = 'user-hejing'

export const invitations: Invitation[] = [
  {
    inviteId: 'invite-1',
    userId: INVITED,
    enterpriseId: COMPANY,
    organId: 'organ-product-design',
    inviteType: '1',
    inviterId: 'identity-wangfang',
    title: '青禾科技有限公司邀请你加入',
    columns: [
      ['姓名', '何静'],
      ['所在部门', '产品研发部/产品设计中心'],
      ['身份', '员工'],
      ['职位', '产品经理'],
    ],
  },
  {
    inviteId: 'invite-2',
    userId: INVITED,
    enterpriseId: ALUMNI,
    organId: 'organ-alumni',
    inviteType: '4',
    inviterId: 'identity-zhaolei',
    title: '明德中学校友会邀请你加入',
    columns: [
      ['姓名', '何静'],
      ['届别', '高中部/2008届'],
      ['身份', '校友'],
    ],
  },
  {
    inviteId: 'invite-3',
    userId: INVITED,
    enterpriseId: LARGE_COMPANY,
    organId: 'organ-group-head',
    inviteType: '2',
    inviterId: 'identity-wuhao',
    title: '你已成为华川物流集团有限公司的合作伙伴',
    columns: [
      ['姓名', '何静'],
      ['对接部门', '集团总部'],
      ['身份', '合作伙伴'],
    ],
  },
]
