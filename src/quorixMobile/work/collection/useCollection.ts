import { computed, ref, watch } from 'vue'
import { useSelection } from '@/common/use/useSelection'
import { useTypingPause } from '@/common/use/useTypingPause'
import { queryWorkAssembleForPage } from '@/quorixMobile/foundation/api/workAssembleApi'
import type { WorkAssembleItem } from '@/quorixMobile/foundation/types/work'
import { collectionQuery, collectionTabs, isRecentTab, PINNED } from '../core/collectionQuery'
import { toCollectionRow, type CollectionRow } from '../core/collectionRow'
import { collectionLabels } from '../shared/labels/labelApis'
import { useLabelTabs } from '../shared/labels/useLabelTabs'
import { useWorkList } from '../shared/list/useWorkList'
import type { WorkFilter } from '../types/filter'
import type { WorkTab } from '../types/tab'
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

  /** What only narrows the list leaves the strip as it is. */
  let isStripOld = false
  // The list follows every letter, but not those of a word that is still being composed.
  const typing = useTypingPause(() => list.reload(), { pauseMs: 0 })
  /** That of the shown rows: what is typed meanwhile must not narrow their further pages. */
  let applied: WorkFilter

  const list = useWorkList<CollectionRow>({
    tabs: () => collectionTabs(labels.labels.value),
    firstTab: settings.tab,
    pageSize: PAGE_SIZE,
    pausesBetweenPages: true,
    async load(tab, paging, isNew) {
      if (isNew) applied = filters.of(tab).queryData
      const query = collectionQuery(tab, applied, paging, settings.parentWorkId)
      const { data } = await queryWorkAssembleForPage(query)
      return { ...data, list: (data?.list ?? []).map(toCollectionRow) }
    },
    onSelect(tab) {
      typing.stop()
      filters.restore(tab)
    },
    onFirstPage() {
      if (isStripOld || pinned.state.value === 'failed') void pinned.reload()
      isStripOld = false
    },
  })
  /** Until the strip is there, or the rows are, or neither can be had. */
  const isOpening = ref(true)
  const endOpening = () => void (isOpening.value = false)
  watch(() => ['idle', 'loading'].includes(list.pages.state.value), endOpening)
  // Beside the labels, and so as a rule ahead of the rows.
  void pinned.reload().then(endOpening)
  // The address may name a label's tab.
  void labels.list.reload().then(list.start)

  const { rows } = list.pages
  const ticks = useSelection({ keyOf: (row: CollectionRow) => row.id })
  watch(rows, (shown) => shown.length || ticks.clear(), { flush: 'sync' })

  function showFiltered() {
    typing.stop()
    return list.reload()
  }

  /** By the user's wish, and after whatever may have changed the work itself. */
  function reload() {
    isStripOld = true
    return showFiltered()
  }

  function select(tab: WorkTab) {
    isStripOld = true
    list.select(tab)
  }

  function type(workTitle: string) {
    filters.change(list.current.value, { workTitle })
    typing.start()
  }

  function tickStatuses(statusList: string[]) {
    filters.change(list.current.value, { statusList })
    void showFiltered()
  }

  function searchConfirm(filter: WorkFilter) {
    filters.confirm(list.current.value, filter)
    void showFiltered()
  }

  /** Shows a confirmed change without a reload. */
  function changeItem(workId: string, change: Partial<WorkAssembleItem>) {
    rows.value = rows.value.map((row) =>
      row.id === workId ? toCollectionRow({ ...row.item, ...change }) : row,
    )
  }

  return {
    labels,
    list: { ...list, reload, select },
    pinned,
    isOpening,
    ticks,
    tabState: computed(() => filters.of(list.current.value)),
    isRecent: computed(() => isRecentTab(list.current.value)),
    /** In list order. */
    tickedIds: () => rows.value.filter(ticks.has).map(({ id }) => id),
    type,
    tickStatuses,
    searchConfirm,
    changeItem,
  }
}

export type Collection = ReturnType<typeof useCollection>
