import { ALL_CATEGORIES } from '@/quorixMobile/foundation/buttons/buttonRules'
import type { PageConfig } from '@/quorixMobile/foundation/types/menu'
import { ALL_PARTS, type KeptParts } from './styleHead'

export interface DetailTab {
  name: string
  title: string
  /** Of the buttons in the bar; empty for a tab without a bar. */
  category: string
  hasForm?: boolean
  hasBoard?: boolean
  /** The article that shows while the tab has nothing else. */
  helpCode?: string
}

export const FIRST_TAB: DetailTab = {
  name: 'all',
  title: '全部',
  category: ALL_CATEGORIES,
  hasForm: true,
  hasBoard: true,
}

const TABS: DetailTab[] = [
  FIRST_TAB,
  { name: 'detail', title: '基础信息', category: 'BTN_CATEGORY_0001', hasForm: true },
  { name: 'relation', title: '关联业务', category: 'BTN_CATEGORY_0004', helpCode: 'detail_relation' },
  { name: 'wander', title: '流转', category: 'BTN_CATEGORY_0002', helpCode: 'detail_wander' },
  { name: 'report', title: '报告结果', category: 'BTN_CATEGORY_0003', helpCode: 'detail_report' },
]

const BOARD_TAB: DetailTab = { name: 'board', title: '仪表盘', category: '', hasBoard: true }

export interface TabSetting {
  kept: KeptParts
  hasDashboard: boolean
  isEditing: boolean
}

const PLAIN: TabSetting = { kept: ALL_PARTS, hasDashboard: false, isEditing: false }

function isBarUseful(tabs: DetailTab[], { kept, hasDashboard, isEditing }: TabSetting): boolean {
  if (!kept.relation || tabs.every(({ hasForm }) => hasForm)) return false
  // Without a form the tabs only sort the related area, so that must show something.
  return kept.form || (!isEditing && hasDashboard)
}

/** The tabs of the bar, given the categories that have buttons; none when the bar does not show. */
export function detailTabs(categories: string[], { tabConfig }: PageConfig, setting = PLAIN): DetailTab[] {
  const exists = (tab: DetailTab) =>
    tab === FIRST_TAB || (tab.hasForm ? setting.kept.form : categories.includes(tab.category))
  const tabs = [...TABS.filter(exists), ...(setting.hasDashboard ? [BOARD_TAB] : [])]
  const isShown = tabConfig ? tabConfig.show : isBarUseful(tabs, setting)
  return isShown ? tabs : []
}
