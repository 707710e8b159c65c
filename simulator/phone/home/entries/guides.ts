import type { LauncherGroup } from '../launcher'

const sceneOf = (id: string) => `/quorixMobile/businesssFlowLogicView/mobile/${id}`

export default {
  title: '业务导览',
  subject: 'scenes',
  order: 1,
  entries: [
    {
      name: '客户导览',
      icon: 'guide-o',
      path: `${sceneOf('guide-customer')}?menuId=menu-customer&businessId=customer-1&title=${encodeURIComponent('远山贸易')}`,
    },
    { name: '应用导览', icon: 'cluster-o', path: sceneOf('guide-sales') },
    { name: '运营大屏', isInTour: true, icon: 'bar-chart-o', path: sceneOf('scene-screen') },
  ],
} satisfies LauncherGroup
