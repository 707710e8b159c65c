// Sample menus whose records have a head: a style page that is displayed at the top of the record. `keeps`
// says which standard parts of the record page are still displayed below the head, for example the form.
import type { StylePageSeed } from '../stylePages/stylePages'
import { customerRecords } from './customerRecords'
import { customerMenu } from './customers'
import type { MenuSeed } from './sampleMenu'

type StyledMenu = { route: string; name: string; keeps: StylePageSeed['keeps']; hasDashboard?: boolean }

export const styledMenus: StyledMenu[] = [
  { route: 'account', name: '大客户', keeps: ['form', 'button', 'relation'], hasDashboard: true },
  { route: 'dossier', name: '客户档案', keeps: ['form'] },
  { route: 'lead', name: '销售线索', keeps: ['button'] },
  { route: 'partner', name: '合作伙伴', keeps: ['relation'], hasDashboard: true },
]

export default styledMenus.map(({ route, name, hasDashboard }): MenuSeed => ({
  menu: {
    ...customerMenu,
    meta: {
      menuId: `menu-${route}`,
      menuName: name,
      instantRoute: route,
      existDetailsHead: true,
      detailsHeadStyleId: `style-head-${route}`,
      ...(hasDashboard && { existDashboard: true, dashboardStyleId: 'style-dashboard' }),
    },
  },
  records: () =>
    customerRecords()
      .slice(0, 3)
      .map((record, index) => ({ ...record, id: `${route}-${index + 1}`, labelIds: [] })),
}))
