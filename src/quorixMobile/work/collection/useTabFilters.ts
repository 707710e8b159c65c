import { shallowReactive } from 'vue'
import { completeFilter, FILTER_STATUSES, hasConditionsBesidesStatus } from '../core/filterQuery'
import { keyOfTab } from '../shared/list/useWorkList'
import type { WorkFilter } from '../types/filter'
import type { WorkTab } from '../types/tab'

interface TabState {
  queryData: WorkFilter
  /**
   * True after the user has confirmed the filter sheet for this tab. From then on, an empty selection of
   * statuses is kept. Before that, it is replaced with all statuses.
   */
  wasConfirmed: boolean
  /**
   * True if the page shows a message that the list is filtered. Updated when the user selects the tab or
   * confirms the filter sheet, but not while the user types a keyword.
   */
  hasQuery: boolean
}

const ALL_STATUSES = FILTER_STATUSES.map(({ value }) => value)

const UNFILTERED: TabState = {
  queryData: completeFilter({ statusList: ALL_STATUSES }),
  wasConfirmed: false,
  hasQuery: false,
}

/**
 * Stores the keyword, the selected statuses and the other conditions of each tab until the page is closed.
 */
export function useTabFilters() {
  const states = shallowReactive(new Map<string, TabState>())
  const of = (tab: WorkTab) => states.get(keyOfTab(tab)) ?? UNFILTERED

  function apply(tab: WorkTab, filter: WorkFilter, wasConfirmed: boolean) {
    const statusList = filter.statusList.length || wasConfirmed ? filter.statusList : ALL_STATUSES
    const queryData = { ...filter, statusList }
    states.set(keyOfTab(tab), { queryData, wasConfirmed, hasQuery: hasConditionsBesidesStatus(filter) })
  }

  return {
    of,
    /** Call this when the user selects a tab. */
    restore: (tab: WorkTab) => apply(tab, of(tab).queryData, of(tab).wasConfirmed),
    /** Call this when the user confirms the filter sheet. */
    confirm: (tab: WorkTab, filter: WorkFilter) => apply(tab, filter, true),
    /** Call this when the user types a keyword or selects a status above the list. */
    change(tab: WorkTab, change: Partial<WorkFilter>) {
      states.set(keyOfTab(tab), { ...of(tab), queryData: { ...of(tab).queryData, ...change } })
    },
  }
}
