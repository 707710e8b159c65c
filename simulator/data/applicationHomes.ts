// The home pages of applications. An application combines the menus (types of records) for one field of work,
// such as sales. Its home page shows these menus in groups, and a list of diagrams. Some menus open a link.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type {
  ApplicationMenu,
  ApplicationMeta,
  LinkResource,
} from '@/quorixMobile/foundation/api/menuMetaApi'

export interface ApplicationHome {
  applicationName: string
  meta?: Pick<ApplicationMeta, 'indexStyleId' | 'guideStyleId'>
  menuList: ApplicationMenu[]
  views: ErpScene[]
  /** If true, the application cannot be used on phones, and its home page says so. */
  isClosed?: boolean
}

const tile = (key: string, menuName: string, icon?: string, linkResourceId = ''): ApplicationMenu => ({
  menuId: `menu-${key}`,
  menuName,
  menuType: '1',
  formId: `form-${key}`,
  icon: icon && `application-${icon}`,
  linkResourceId,
})

const salesMenus: ApplicationMenu[] = [
  {
    menuId: 'group-customers',
    menuName: '客户与销售',
    menuDesc: '从登记客户、上门拜访到签下订单，销售过程中的记录都在这里。',
    childMenuList: [
      tile('customer', '客户', 'people'),
      tile('visit', '拜访记录', 'service'),
      tile('order', '订单', 'finance'),
      tile('product', '产品', 'assets', 'link-none'),
      tile('project', '交付项目', 'sales'),
    ],
  },
  {
    menuId: 'group-daily',
    menuName: '日常工作',
    childMenuList: [
      tile('journal', '工作日志', 'tasks'),
      tile('contact', '客户联系人', 'office', 'link-contacts'),
      { ...tile('website', '青禾科技官方网站首页', 'news', 'link-website'), formId: undefined },
      tile('bulletin', '内部通知'),
    ],
  },
]

export const applicationHomes: Record<string, ApplicationHome | undefined> = {
  'app-sales': {
    applicationName: '客户管理',
    meta: { indexStyleId: 'style-sales-home', guideStyleId: 'guide-sales' },
    menuList: salesMenus,
    views: [
      { erpSceneId: 'view-unit-1', erpSceneName: '从线索到回款', bindMenuName: '客户' },
      { erpSceneId: 'view-unit-2', erpSceneName: '采购与入库', bindMenuName: '订单' },
      { erpSceneId: 'view-unit-3', erpSceneName: '设备全生命周期', bindMenuName: '维保工单' },
    ],
  },
  'app-office': { applicationName: '行政办公', menuList: [], views: [] },
  'app-finance': { applicationName: '费用报销', menuList: [], views: [], isClosed: true },
}

export const linkResources: Record<string, LinkResource | undefined> = {
  'link-none': { mobileUrlType: '2' },
  'link-contacts': {
    mobileUrlType: '1',
    h5LinkResouceUrl: '/nativeload/application/list/index/menu-contact',
    linkJsonArgs: JSON.stringify({ source: 'home' }),
  },
  'link-website': { mobileUrlType: '0', h5LinkResouceUrl: 'https://www.qinghe.example/?ticket=#{token}' },
}
