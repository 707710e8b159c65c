import type { LauncherGroup } from '../launcher'

const listOf = (menuId: string) => `/quorixMobile/nativeload/application/list/index/${menuId}`
const detailOf = (id: string) => `/quorixMobile/nativeload/businessdetails/order/${id}`

export default {
  title: '订单',
  subject: 'approvals',
  order: 2,
  entries: [
    { name: '订单', icon: 'orders-o', path: listOf('menu-order') },
    { name: '新增订单', icon: 'add-o', path: '/quorixMobile/nativeload/businessAdd/menu-order/2' },
    { name: '订单详情', icon: 'description-o', path: detailOf('order-1') },
    { name: '200行订单', icon: 'records-o', path: detailOf('order-4') },
    { name: '客户已删除', icon: 'warning-o', path: detailOf('order-3') },
    { name: '配送计划', icon: 'logistics', path: '/quorixMobile/nativeload/businessAdd/menu-delivery/2' },
    { name: '关联已有记录', icon: 'link-o', path: '/gallery/binding/menu-customer' },
    { name: '产品', icon: 'goods-collect-o', path: listOf('menu-product') },
  ],
} satisfies LauncherGroup
