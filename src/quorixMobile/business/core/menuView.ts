// What the screens of a record need of its menu, with the menu's settings texts read once.
import { withoutUnset } from '@/common/json'
import type { MenuAttr, MenuMeta, PageConfig, StatusOption } from '@/quorixMobile/foundation/types/menu'

/** Where the files that a form uploads belong. */
export const uploadContextOf = (meta: MenuMeta) => ({
  applicationId: meta.erpApplicationId,
  menuMainId: meta.menuId,
  menuSubId: meta.parentId,
})

export interface MenuView {
  title: string
  menuType?: string
  attr?: MenuAttr
  statusList?: StatusOption[]
  pageConfig: PageConfig
  /** By panel number; a truthy entry hides that panel of the detail. */
  disableActionMap: Record<string, unknown>
  uploadContext: ReturnType<typeof uploadContextOf>
  detailsHeadStyleId?: string
  dashboardStyleId?: string
  businessGuideStyleId?: string
  dataViewStyleId?: string
}

/** Designers leave them behind in their lists. */
const withoutEmptyEntries = (_: string, value: unknown) =>
  Array.isArray(value) ? value.filter((entry) => entry !== null) : value

const readSetting = <Setting>(text?: string) =>
  (text && withoutUnset(JSON.parse(text, withoutEmptyEntries) as Setting | null)) || undefined

/** Throws on a settings text that cannot be read: guessing could show what the menu is meant to hide. */
export function readMenuView(meta: MenuMeta): MenuView {
  return {
    title: meta.menuName,
    menuType: meta.menuType,
    attr: meta.attr ?? undefined,
    statusList: meta.attr?.statusKey ? readSetting<StatusOption[]>(meta.attr.statusList) : undefined,
    pageConfig: readSetting<PageConfig>(meta.pageConfigJson) ?? {},
    disableActionMap: readSetting<Record<string, unknown>>(meta.disableActionList) ?? {},
    uploadContext: uploadContextOf(meta),
    detailsHeadStyleId: meta.existDetailsHead ? meta.detailsHeadStyleId : undefined,
    dashboardStyleId: meta.existDashboard ? meta.dashboardStyleId : undefined,
    businessGuideStyleId: meta.existBusinessGuide ? meta.businessGuideStyleId : undefined,
    dataViewStyleId: meta.existDataView ? meta.dataViewStyleId : undefined,
  }
}
