import { ALUMNI } from '../../../world/seeds/units'
import type { LauncherGroup } from '../launcher'

const join = `/quorixMobile/userjoin/joinxiaoyou?enterpriseId=${ALUMNI}`

export default {
  title: '加入校友会',
  subject: 'contacts',
  order: 6,
  entries: [
    { name: '有相似校友', icon: 'friends-o', path: join, signedInAs: 'identity-chenjie' },
    { name: '没有相似校友', icon: 'user-o', path: join, signedInAs: 'identity-liqiang' },
    {
      name: '邀请校友',
      icon: 'share-o',
      path: `/quorixMobile/schoolmateinvite?menuId=menu-alumnus&modelId=model-alumni-invitation&enterpriseId=${ALUMNI}`,
      signedInAs: 'identity-zhaolei',
    },
    // The list of registered alumni. If somebody has just joined by filling in the form, this person is the
    // first in the list.
    {
      name: '新登记的校友',
      icon: 'records-o',
      path: '/quorixMobile/nativeload/application/list/index/menu-alumnus',
      signedInAs: 'identity-zhaolei',
    },
  ],
} satisfies LauncherGroup
