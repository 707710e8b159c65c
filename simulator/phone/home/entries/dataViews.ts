import type { LauncherGroup } from '../launcher'

const ofCustomer = (sceneId: string) =>
  `/quorixMobile/businesssViewData/mobile/customer/customer-1/${sceneId}`
const plain = (sceneId: string) => `/quorixMobile/businesssFlowLogicView/mobile/${sceneId}`

export default {
  title: '数据视图',
  subject: 'scenes',
  order: 2,
  entries: [
    {
      name: '客户往来',
      isInTour: true,
      icon: 'cluster-o',
      path: '/quorixMobile/businesssFlowDataView/mobile/customer/customer-1/:token',
    },
    { name: '指定的视图', icon: 'chart-trending-o', path: ofCustomer('scene-customer') },
    { name: '从线索到回款', icon: 'exchange', path: plain('view-unit-1') },
    { name: '早期的视图', icon: 'underway-o', path: plain('view-unit-2') },
    { name: '设备全生命周期', icon: 'apps-o', path: plain('view-unit-3') },
    { name: '没有画过', icon: 'comment-o', path: plain('scene-empty') },
  ],
} satisfies LauncherGroup
