import { shallowReactive } from 'vue'
import { completeFilter, FILTER_STATUSES, restrictsList } from '../core/filterQuery'
import { keyOfTab } from '../shared/list/useWorkList'
import type { WorkFilter } from '../types/filter'
import type { WorkTab } from '../types/tab'

interface TabState {
  queryData: WorkFilter
  /** The filter sheet has answered for this tab: from then on "no status" is meant, and stays. */
  resetFlag: boolean
  /** Worked out when the tab is chosen or the sheet answers, so the tip does not jump in while the user types. */
  hasQuery: boolean
}

const ALL_STATUSES = FILTER_STATUSES.map(({ value }) => value)

const UNFILTERED: TabState = {
  queryData: completeFilter({ statusList: ALL_STATUSES }),
  resetFlag: false,
  hasQuery: false,
}

/** The keyword, status ticks and conditions that each tab keeps while the page lives. */
export function useTabFilters() {
  const states = shallowReactive(new Map<string, TabState>())
  const of = (tab: WorkTab) => states.get(keyOfTab(tab)) ?? UNFILTERED

  function apply(tab: WorkTab, filter: WorkFilter, resetFlag: boolean) {
    const statusList = filter.statusList.length || resetFlag ? filter.statusList : ALL_STATUSES
    const queryData = { ...filter, statusList }
    states.set(keyOfTab(tab), { queryData, resetFlag, hasQuery: restrictsList(filter) })
  }

  return {
    of,
    /** The tab has been chosen. */
    restore: (tab: WorkTab) => apply(tab, of(tab).queryData, of(tab).resetFlag),
    /** The sheet has answered. */
    confirm: (tab: WorkTab, filter: WorkFilter) => apply(tab, filter, true),
    /** What the search field and the status row do. */
    change(tab: WorkTab, change: Partial<WorkFilter>) {
      states.set(keyOfTab(tab), { ...of(tab), queryData: { ...of(tab).queryData, ...change } })
    },
  }
}
