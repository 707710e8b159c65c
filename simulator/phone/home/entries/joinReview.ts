import { COMPANY } from '../../../world/seeds/units'
import type { LauncherGroup } from '../launcher'

const applicant = {
  applyId: 'join-4',
  userId: 'user-xuning',
  realName: '许宁',
  mobile: '13800000019',
  userSex: '1',
  enterpriseId: COMPANY,
  enterpriseName: '青禾科技有限公司',
  organId: 'organ-product',
  organName: '青禾科技有限公司 / 产品研发部',
  userPostTypeId: `post-type-${COMPANY}-2`,
  userPostTypeName: '实习生',
}

const review = (name: string, icon: string, detail: object) => ({
  name,
  icon,
  path: '/quorixMobile/bindUser/bindIndex/:token',
  params: { detail, sessionId: 'session-join-4', businessUrl: '{business}', messageGatewayUrl: '{message}' },
  signedInAs: 'identity-wangfang',
})

export default {
  title: '加入申请',
  subject: 'units',
  order: 3,
  entries: [
    { name: '申请审核消息', icon: 'chat-o', path: '/pieces/joinRequests' },
    review('找到相似成员', 'friends-o', applicant),
    review('没有相似成员', 'user-o', { ...applicant, realName: '欧阳静怡', mobile: '13600008812' }),
    {
      name: '校友加入申请',
      icon: 'records-o',
      path: '/quorixMobile/nativeload/application/list/index/menu-alumni-application',
      signedInAs: 'identity-zhaolei',
    },
  ],
} satisfies LauncherGroup
