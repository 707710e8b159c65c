import type { LauncherGroup } from '../launcher'

const page = (name: string, query: string) =>
  `/quorixMobile/${name}/mobile/haveToken?instantRoute=customer&${query}`

const RECORD = 'businessId=customer-1'
const RECORD_IN_MENU = `${RECORD}&menuId=menu-customer`

export default {
  title: '分享与提醒',
  subject: 'records',
  order: 7,
  entries: [
    { name: '分享列表', icon: 'share-o', path: page('shareList', RECORD_IN_MENU) },
    { name: '添加分享', icon: 'friends-o', path: page('shareForm', RECORD_IN_MENU) },
    { name: '分享详情', icon: 'description-o', path: page('shareFormDetail', 'id=share-1') },
    { name: '发布列表', icon: 'bullhorn-o', path: page('publishList', RECORD) },
    { name: '添加发布', icon: 'edit', path: page('publishForm', RECORD) },
    { name: '发布详情', icon: 'description-o', path: page('publishFormDetail', 'id=publish-1') },
    { name: '添加提醒', icon: 'bell', path: page('remindForm', RECORD) },
    { name: '修改提醒', icon: 'clock-o', path: page('remindDetail', 'id=reminder-4') },
    // The button "收款" (collect a payment) is only available for customers who have signed a contract.
    {
      name: '成交客户',
      icon: 'bill-o',
      path: '/quorixMobile/nativeload/businessdetails/customer/customer-3',
    },
  ],
} satisfies LauncherGroup
