import type { LauncherGroup } from '../launcher'

const detailOf = (record: string) => `/quorixMobile/nativeload/businessdetails/${record}`

export default {
  title: '业务详情',
  subject: 'records',
  order: 3,
  entries: [
    {
      name: '客户详情',
      isMainRoad: true,
      isInTour: true,
      icon: 'description-o',
      path: detailOf('customer/customer-22'),
    },
    { name: '编辑客户', icon: 'edit', path: detailOf('customer/customer-1/add') },
    { name: '用印详情', icon: 'orders-o', path: detailOf('seal/seal-1') },
    {
      name: '只读记录',
      icon: 'eye-o',
      path: '/quorixMobile/erpformdetail/mobile/customer/customer-22/haveToken',
      hasNativeBar: true,
    },
  ],
} satisfies LauncherGroup
