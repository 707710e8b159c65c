import { computed, ref, watch } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import { useSelection } from '@/common/use/useSelection'
import type { ListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * In the batch mode of a list, the user selects several records. If the user leaves this mode, the selection
 * is kept. If a new list is loaded, for example another tab, the selection is cleared, because selected
 * records may no longer be in the list.
 */
export function useBatchSelection(query: ListQuery) {
  const isOn = ref(false)
  const { has, toggle, clear } = useSelection<BusinessRecord>({ keyOf: (row) => row.id })
  const { isOutdated } = query.pages
  watch([query.newListCount, query.current], clear)
  useBackButton(isOn, () => (isOn.value = false))

  /** The selected rows, in the order of the list. */
  const rows = computed(() => query.pages.rows.value.filter(has))

  /**
   * Selects a row or removes it from the selection. Does nothing while a new tab is loading, because the
   * visible rows still belong to the previous tab.
   * Each tab is a label. Without this check, the user could move a record away from a label that the record
   * does not have.
   */
  function toggleCurrent(row: BusinessRecord) {
    if (!isOutdated.value) toggle(row)
  }

  return { isOn, rows, has, toggle: toggleCurrent, clear }
}
