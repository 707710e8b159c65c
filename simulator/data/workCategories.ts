// The categories of work, and the menus of each category. `grantedApplicationIds` are the applications in
// which users may add records.
import {
  MESSAGE_CATEGORY,
  NODE_CATEGORY,
  TASK_CATEGORY,
  type WorkCategory,
} from '@/quorixMobile/work/types/category'

const category = (categoryId: string, categoryName: string, ...childrenList: WorkCategory[]) => ({
  categoryId,
  categoryName,
  childrenList,
})

const orders = category('category-orders', '合同订单')
const sales = category('category-sales', '客户经营', orders)
const office = category('category-office', '行政事务')
const followUp = category('category-follow-up', '沟通跟进')

export const workCategories = [
  sales,
  office,
  category(TASK_CATEGORY, '任务'),
  category(NODE_CATEGORY, '节点'),
  category(MESSAGE_CATEGORY, '消息'),
]

export const messageCategories = [followUp]

/** A menu can be in several of these categories. `categoryOfMenu` then returns the first one. */
export const categoryMenus = [
  { category: sales, menuIds: ['menu-customer', 'menu-visit', 'menu-contact'] },
  { category: orders, menuIds: ['menu-order'] },
  { category: office, menuIds: ['menu-seal', 'menu-journal', 'menu-handover', 'menu-annual'] },
  { category: followUp, menuIds: ['menu-visit'] },
]

export const categoryOfMenu = (menuId: string | undefined): WorkCategory | undefined =>
  categoryMenus.find(({ menuIds }) => menuIds.includes(menuId ?? ''))?.category

export const grantedApplicationIds = ['app-sales', 'app-office']

/** The menus that somebody has used recently, by identity id. The newest comes first. */
export const recentMenuIds: Record<string, string[] | undefined> = {
  'identity-wangfang': ['menu-visit', 'menu-customer', 'menu-seal'],
}
