import { computed, watch } from 'vue'
import { useSelection } from '@/common/use/useSelection'
import { queryWorkAssembleForPage } from '@/quorixMobile/foundation/api/workAssembleApi'
import type { WorkAssembleItem } from '@/quorixMobile/foundation/types/work'
import { collectionQuery, collectionTabs, isRecentTab, PINNED } from '../core/collectionQuery'
import { toCollectionRow, type CollectionRow } from '../core/collectionRow'
import { collectionLabels } from '../shared/labels/labelApis'
import { useLabelTabs } from '../shared/labels/useLabelTabs'
import { useWorkList } from '../shared/list/useWorkList'
import type { WorkFilter } from '../types/filter'
import { useFirstItems } from './useFirstItems'
import { useTabFilters } from './useTabFilters'

interface CollectionSettings {
  tab?: number
  parentWorkId?: string
}

const PAGE_SIZE = 20
const PINNED_ROWS = 5

/** What the centre shows: its tabs with their filters, the rows of the shown one, and the pinned strip. */
export function useCollection(settings: CollectionSettings, onLabelAdded: () => void) {
  const labels = useLabelTabs(collectionLabels, onLabelAdded)
  const filters = useTabFilters()
  const pinned = useFirstItems(PINNED, PINNED_ROWS)

  const list = useWorkList<CollectionRow>({
    tabs: () => collectionTabs(labels.labels.value),
    firstTab: settings.tab,
    pageSize: PAGE_SIZE,
    async load(tab, paging) {
      const query = collectionQuery(tab, filters.of(tab).queryData, paging, settings.parentWorkId)
      const { data } = await queryWorkAssembleForPage(query)
      return { ...data, list: (data?.list ?? []).map(toCollectionRow) }
    },
    onSelect: filters.restore,
    onFirstPage: () => void pinned.reload(),
  })
  // Beside the labels, and so ahead of the rows: a strip that came after them would push them from under the finger.
  void pinned.reload()
  // The address may name a label's tab.
  void labels.list.reload().then(list.start)

  const { rows } = list.pages
  const ticks = useSelection({ keyOf: (row: CollectionRow) => row.id })
  watch(rows, (shown) => shown.length || ticks.clear(), { flush: 'sync' })

  function changeFilter(change: Partial<WorkFilter>) {
    filters.change(list.current.value, change)
    void list.reload()
  }

  function searchConfirm(filter: WorkFilter) {
    filters.confirm(list.current.value, filter)
    void list.reload()
  }

  /** Shows a confirmed change without a reload. */
  function changeItem(workId: string, change: Partial<WorkAssembleItem>) {
    rows.value = rows.value.map((row) =>
      row.id === workId ? toCollectionRow({ ...row.item, ...change }) : row,
    )
  }

  return {
    labels,
    list,
    pinned,
    ticks,
    tabState: computed(() => filters.of(list.current.value)),
    isRecent: computed(() => isRecentTab(list.current.value)),
    /** In list order. */
    tickedIds: () => rows.value.filter(ticks.has).map(({ id }) => id),
    changeFilter,
    searchConfirm,
    changeItem,
  }
}

export type Collection = ReturnType<typeof useCollection>
