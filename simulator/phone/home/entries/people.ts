import type { LauncherGroup } from '../launcher'

const HANDOVERS = 'menu-handover'

export default {
  title: '人员与组织',
  subject: 'parts',
  order: 2,
  entries: [
    {
      name: '工作交接',
      icon: 'exchange',
      path: `/quorixMobile/nativeload/application/list/index/${HANDOVERS}`,
    },
    { name: '新增交接', icon: 'add-o', path: `/quorixMobile/nativeload/businessAdd/${HANDOVERS}/2` },
    { name: '人员与角色', icon: 'manager-o', path: '/gallery/pickers/roles' },
    { name: '人员或部门', icon: 'cluster-o', path: '/gallery/pickers/mixed' },
    { name: '两千人单位', icon: 'friends-o', path: '/gallery/pickers/people', signedInAs: 'identity-wuhao' },
    { name: '学生名录', icon: 'contact-o', path: '/gallery/pickers/pupils', signedInAs: 'identity-zhouwen' },
  ],
} satisfies LauncherGroup
