// The settings of a menu that the screens of its records need. JSON texts are parsed here, so that this
// happens only once.
import { withoutUnset } from '@/common/json'
import type { MenuAttr, MenuMeta, PageConfig, StatusOption } from '@/quorixMobile/foundation/types/menu'

/** Returns the application and the menu to which the files that a form uploads belong. */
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
  /** By panel number. If the value is truthy, the detail page hides this panel. */
  disableActionMap: Record<string, unknown>
  uploadContext: ReturnType<typeof uploadContextOf>
  detailsHeadStyleId?: string
  dashboardStyleId?: string
  businessGuideStyleId?: string
  dataViewStyleId?: string
}

/** Removes null from lists. Administrators leave such empty entries behind when they edit the settings. */
const withoutEmptyEntries = (_: string, value: unknown) =>
  Array.isArray(value) ? value.filter((entry) => entry !== null) : value

const readSetting = <Setting>(text?: string) =>
  (text && withoutUnset(JSON.parse(text, withoutEmptyEntries) as Setting | null)) || undefined

/**
 * Reads the settings of a menu. Throws if one of the JSON texts is unreadable. Without these settings, the
 * screens might show something that should be hidden.
 */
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
