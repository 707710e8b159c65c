import { ALL_CATEGORIES } from '@/quorixMobile/foundation/buttons/buttonRules'
import type { PageConfig } from '@/quorixMobile/foundation/types/menu'
import type { VisibleParts } from './styleHead'

/**
 * The groups of panels in the related area. The related area is the part of the detail page below the form.
 * Its panels show related data, such as chats and reports. A panel without a group is visible on every tab.
 */
export type PanelSection = 'chat' | 'relation' | 'wander' | 'report' | 'other'

export interface DetailTab {
  name: string
  title: string
  /** The category of the buttons that the tab shows in its button bar. Empty if the tab has no button bar. */
  category: string
  hasForm?: boolean
  hasBoard?: boolean
  sections?: PanelSection[]
  /** The code of the help article that is displayed if the tab has no other content. */
  helpCode?: string
}

export const FIRST_TAB: DetailTab = {
  name: 'all',
  title: '全部',
  category: ALL_CATEGORIES,
  hasForm: true,
  hasBoard: true,
  sections: ['chat', 'relation', 'wander', 'report', 'other'],
}

const sectionTab = (name: PanelSection, title: string, category: string, helpCode: string): DetailTab => ({
  name,
  title,
  category,
  sections: [name],
  helpCode,
})

const TABS: DetailTab[] = [
  FIRST_TAB,
  { name: 'detail', title: '基础信息', category: 'BTN_CATEGORY_0001', hasForm: true },
  sectionTab('relation', '关联业务', 'BTN_CATEGORY_0004', 'detail_relation'),
  sectionTab('wander', '流转', 'BTN_CATEGORY_0002', 'detail_wander'),
  sectionTab('report', '报告结果', 'BTN_CATEGORY_0003', 'detail_report'),
]

const BOARD_TAB: DetailTab = { name: 'board', title: '仪表盘', category: '', hasBoard: true }

export interface TabSetting {
  visibleParts: VisibleParts
  hasDashboard: boolean
  /** True if the tab 全部 has something to show in the related area. */
  hasRelated: boolean
  isEditing: boolean
}

function isBarUseful(
  tabs: DetailTab[],
  { visibleParts, hasDashboard, hasRelated, isEditing }: TabSetting,
): boolean {
  if (!visibleParts.relation || tabs.every(({ hasForm }) => hasForm)) return false
  // If the page has no form, the tabs are only useful for the dashboard and the related data.
  return visibleParts.form || (!isEditing && (hasDashboard || hasRelated))
}

/**
 * Returns the tabs of the detail page, or an empty list if the tabs are hidden. `buttonCategories` are the
 * button categories that contain buttons.
 */
export function shownDetailTabs(
  buttonCategories: string[],
  { tabConfig }: PageConfig,
  setting: TabSetting,
): DetailTab[] {
  const exists = (tab: DetailTab) =>
    tab === FIRST_TAB || (tab.hasForm ? setting.visibleParts.form : buttonCategories.includes(tab.category))
  const tabs = [...TABS.filter(exists), ...(setting.hasDashboard ? [BOARD_TAB] : [])]
  const isShown = tabConfig ? tabConfig.show : isBarUseful(tabs, setting)
  return isShown ? tabs : []
}
