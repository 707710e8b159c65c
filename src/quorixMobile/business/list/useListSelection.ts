import { computed, ref, watch } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import { useSelection } from '@/common/use/useSelection'
import type { ListQuery } from '@/quorixMobile/foundation/records/useListQuery'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

/** Batch mode and its ticks. They outlast the mode, but not a reload: nothing unseen may stay selected. */
export function useListSelection(query: ListQuery) {
  const isOn = ref(false)
  const { has, toggle, clear } = useSelection<BusinessRecord>({ keyOf: (row) => row.id })
  const { isOutdated } = query.pages
  watch([query.generation, isOutdated], clear)
  useBackButton(isOn, () => (isOn.value = false))

  /** In the order of the list. */
  const rows = computed(() => query.pages.rows.value.filter(has))

  /** Rows left over from another tab would be moved out of a label that they are not in. */
  function toggleCurrent(row: BusinessRecord) {
    if (!isOutdated.value) toggle(row)
  }

  return { isOn, rows, has, toggle: toggleCurrent, clear }
}
