import { asMember } from '../asMember'
import type { LauncherGroup } from '../launcher'

const outsideUnits = [{ enterpriseId: 'unit-3', enterpriseName: '远山贸易' }]

export default {
  title: '社交',
  subject: 'contacts',
  order: 3,
  entries: [
    { name: '我的好友', icon: 'friends-o', path: '/mobile/myfriend', ...asMember },
    { name: '新朋友', icon: 'add-square', path: '/mobile/newuser', ...asMember },
    { name: '常用联系人', icon: 'star-o', path: '/mobile/contactManager', ...asMember },
    {
      name: '查找校友',
      icon: 'search',
      path: '/mobile/schoolmateSearch?enterpriseId=unit-2',
      ...asMember,
    },
    { name: '我的关注', icon: 'like-o', path: '/mobile/myfocus', ...asMember },
    { name: '搜索关注', icon: 'search', path: '/mobile/searchmyfocus', signedInAs: 'identity-liqiang' },
    { name: '圈子单位', icon: 'cluster-o', path: '/mobile/quanzi', ...asMember },
    { name: '全域单位', icon: 'shop-collect-o', path: '/mobile/quanyu', ...asMember },
    { name: '推荐服务', icon: 'good-job-o', path: '/mobile/recommendEnterpriseList', ...asMember },
    { name: '最近联系', isMainRoad: true, icon: 'chat-o', path: '/mobile/nearMessage', ...asMember },
    { name: '群组', isMainRoad: true, icon: 'chat-o', path: '/mobile/mysessiongroup', ...asMember },
    {
      name: '搜索外部单位',
      icon: 'search',
      path: `/mobile/outEnterpriseSearch?list=${encodeURIComponent(JSON.stringify(outsideUnits))}`,
      ...asMember,
      differs: { silent: 'Only its filters ask beforehand, and their sheets offer the retry.' },
    },
  ],
} satisfies LauncherGroup
