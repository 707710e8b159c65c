import { computed, ref, watch } from 'vue'
import type { Page, Paging } from '@/common/types/envelope'
import { usePagedList } from '@/common/use/usePagedList'
import type { WorkTab } from '../../types/tab'

export interface WorkListOptions<Row> {
  tabs: () => WorkTab[]
  /** The index of the tab that `start` shows. One that names no tab leads to the first. */
  firstTab?: number
  /** Works the whole query out from the tab, for every page anew. */
  load: (tab: WorkTab, paging: Paging, isNew: boolean) => Promise<Page<Row>>
  pageSize: number
  /** Otherwise only an empty page ends the list. */
  trustsTotal?: boolean
  /** Further pages wait half a second. */
  pausesBetweenPages?: boolean
  /** Before a tab loads because it was chosen. */
  onSelect?: (tab: WorkTab) => void
  onFirstPage?: () => void
}

const PAGE_PAUSE_MS = 500

/** A label's id may look like the code of a fixed tab. */
export const keyOfTab = ({ labelId, value }: WorkTab) => (labelId ? `label:${labelId}` : value)

/** The tabs of a list of work, and the pages of the shown one. Nothing loads before `start`. */
export function useWorkList<Row extends { id: string }>(options: WorkListOptions<Row>) {
  const tabs = computed(options.tabs)
  // By key, because labels come and go before the shown one.
  const shownKey = ref<string>()
  const shown = computed(() =>
    shownKey.value === undefined
      ? tabs.value[options.firstTab ?? 0]
      : tabs.value.find((tab) => keyOfTab(tab) === shownKey.value),
  )
  const current = computed(() => shown.value ?? (tabs.value[0] as WorkTab))

  const pages = usePagedList<Row>({
    load: (paging, isNew) => options.load(current.value, paging, isNew),
    pageSize: options.pageSize,
    keyOf: (row) => row.id,
    endsAt: () => (current.value.isSinglePage ? 'firstPage' : options.trustsTotal ? 'total' : 'emptyPage'),
    nextPageDelay: options.pausesBetweenPages ? PAGE_PAUSE_MS : undefined,
    onFirstPage: options.onFirstPage,
  })

  /** The rows go at once: they may be those of another tab or keyword. */
  function reload() {
    shownKey.value = keyOfTab(current.value)
    pages.clear()
    return pages.reload()
  }

  function select(tab: WorkTab) {
    shownKey.value = keyOfTab(tab)
    options.onSelect?.(tab)
    void reload()
  }

  /** Does nothing when the user has already chosen or typed something. */
  const start = () => shownKey.value === undefined && select(current.value)

  watch(shown, (tab) => tab || shownKey.value === undefined || select(current.value))

  return { tabs, current, pages, start, select, reload }
}

export type WorkList<Row extends { id: string } = { id: string }> = ReturnType<typeof useWorkList<Row>>
