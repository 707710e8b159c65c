import { computed, ref, watch } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import { useSelection } from '@/common/use/useSelection'
import type { ListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/**
 * The batch mode of a list, in which the user selects several records. Leaving this mode keeps the selection,
 * but reloading the list clears it. Otherwise records that are no longer visible could stay selected.
 */
export function useListSelection(query: ListQuery) {
  const isOn = ref(false)
  const { has, toggle, clear } = useSelection<BusinessRecord>({ keyOf: (row) => row.id })
  const { isOutdated } = query.pages
  watch([query.generation, isOutdated], clear)
  useBackButton(isOn, () => (isOn.value = false))

  /** The selected rows, in the order of the list. */
  const rows = computed(() => query.pages.rows.value.filter(has))

  /**
   * Selects a row or removes it from the selection. While a new tab is loading, the rows of the previous tab
   * are still visible, but cannot be selected. Otherwise they could be moved out of a label that they do not
   * have.
   */
  function toggleCurrent(row: BusinessRecord) {
    if (!isOutdated.value) toggle(row)
  }

  return { isOn, rows, has, toggle: toggleCurrent, clear }
}
