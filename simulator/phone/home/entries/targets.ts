import type { LauncherGroup } from '../launcher'

const TREE = '/quorixMobile/target/mind?businessId=annual-1&menuId=menu-annual'

export default {
  title: '工作目标',
  subject: 'work',
  order: 6,
  entries: [
    { name: '工作目标', isInTour: true, icon: 'flag-o', path: '/quorixMobile/workmanager/worktarget' },
    { name: '分解结构', icon: 'cluster-o', path: TREE },
    { name: '分解到节点', icon: 'aim', path: `${TREE}&rootItemId=goal-1&anchorPointId=goal-1-1-2` },
  ],
} satisfies LauncherGroup
