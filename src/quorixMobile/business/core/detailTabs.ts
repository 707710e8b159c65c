import { ALL_CATEGORIES } from '@/quorixMobile/foundation/buttons/buttonRules'
import type { PageConfig } from '@/quorixMobile/foundation/types/menu'

export interface DetailTab {
  name: string
  title: string
  /** Of the buttons in the bar. */
  category: string
  hasForm?: boolean
  /** The article that shows while the tab has nothing else. */
  helpCode?: string
}

export const FIRST_TAB: DetailTab = { name: 'all', title: '全部', category: ALL_CATEGORIES, hasForm: true }

const TABS: DetailTab[] = [
  FIRST_TAB,
  { name: 'detail', title: '基础信息', category: 'BTN_CATEGORY_0001', hasForm: true },
  { name: 'relation', title: '关联业务', category: 'BTN_CATEGORY_0004', helpCode: 'detail_relation' },
  { name: 'wander', title: '流转', category: 'BTN_CATEGORY_0002', helpCode: 'detail_wander' },
  { name: 'report', title: '报告结果', category: 'BTN_CATEGORY_0003', helpCode: 'detail_report' },
]

/** The tabs of the bar, given the categories that have buttons; none when the bar does not show. */
export function detailTabs(categories: string[], { tabConfig }: PageConfig): DetailTab[] {
  const tabs = TABS.filter(({ hasForm, category }) => hasForm || categories.includes(category))
  const isShown = tabConfig ? tabConfig.show : tabs.some(({ hasForm }) => !hasForm)
  return isShown ? tabs : []
}
