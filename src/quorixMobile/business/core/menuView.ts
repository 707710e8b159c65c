// Reads the settings of a menu that are needed to show its records. Some settings are JSON texts. They are
// parsed here once, and not in every component.
import { withoutNullFields } from '@/common/json'
import type { MenuMeta, PageConfig, StatusOption } from '@/quorixMobile/foundation/types/menu'

/** The files that a form uploads belong to an application and a menu. Returns the ids of both. */
export const uploadContextOf = (meta: MenuMeta) => ({
  applicationId: meta.erpApplicationId,
  menuMainId: meta.menuId,
  menuSubId: meta.parentId,
})

/**
 * Removes null entries from lists. Such entries can remain in the settings after an administrator has edited
 * them.
 */
const withoutEmptyEntries = (_: string, value: unknown) =>
  Array.isArray(value) ? value.filter((entry) => entry !== null) : value

const readSetting = <Setting>(text?: string) =>
  (text && withoutNullFields(JSON.parse(text, withoutEmptyEntries) as Setting | null)) || undefined

/**
 * Reads the settings of a menu. Throws if one of the JSON texts is unreadable. Otherwise the pages might show
 * something that the settings hide.
 */
export function readMenuView(meta: MenuMeta) {
  return {
    title: meta.menuName,
    menuType: meta.menuType,
    attr: meta.attr ?? undefined,
    statusList: meta.attr?.statusKey ? readSetting<StatusOption[]>(meta.attr.statusList) : undefined,
    pageConfig: readSetting<PageConfig>(meta.pageConfigJson) ?? {},
    /**
     * Says which panels the detail page hides. The keys are panel numbers. A panel is hidden if its value is
     * truthy.
     */
    disableActionMap: readSetting<Record<string, unknown>>(meta.disableActionList) ?? {},
    uploadContext: uploadContextOf(meta),
    detailsHeadStyleId: meta.existDetailsHead ? meta.detailsHeadStyleId : undefined,
    dashboardStyleId: meta.existDashboard ? meta.dashboardStyleId : undefined,
    businessGuideStyleId: meta.existBusinessGuide ? meta.businessGuideStyleId : undefined,
    dataViewStyleId: meta.existDataView ? meta.dataViewStyleId : undefined,
  }
}

export type MenuView = ReturnType<typeof readMenuView>
