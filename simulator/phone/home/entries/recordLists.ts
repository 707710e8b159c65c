import type { LauncherGroup } from '../launcher'

const listOf = (menuId: string) => `/quorixMobile/nativeload/application/list/index/${menuId}`

export default {
  title: '业务列表',
  subject: 'records',
  order: 2,
  entries: [
    { name: '客户', isMainRoad: true, isInTour: true, icon: 'friends-o', path: listOf('menu-customer') },
    { name: '拜访记录', icon: 'notes-o', path: listOf('menu-visit') },
    { name: '用印申请', icon: 'certificate', path: listOf('menu-seal') },
    {
      name: '我的客户',
      icon: 'user-o',
      path: '/quorixMobile/nativeload/application/list/querypersonal/menu-customer/haveToken',
    },
    { name: '五千条档案', icon: 'records-o', path: listOf('menu-archive') },
    { name: '空列表', icon: 'comment-o', path: listOf('menu-delivery') },
    { name: '未开放', icon: 'lock', path: listOf('menu-closed') },
  ],
} satisfies LauncherGroup
