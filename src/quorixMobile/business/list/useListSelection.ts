import { computed, ref, watch } from 'vue'
import { useBackButton } from '@/common/use/useBackButton'
import { useSelection } from '@/common/use/useSelection'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import type { ListQuery } from './useListQuery'

/** Batch mode and its ticks. They outlast the mode, but not a reload: nothing unseen may stay selected. */
export function useListSelection(query: ListQuery) {
  const isOn = ref(false)
  const { has, toggle, clear } = useSelection<BusinessRecord>({ keyOf: (row) => row.id })
  watch(query.generation, clear)
  useBackButton(isOn, () => (isOn.value = false))

  /** In the order of the list. */
  const rows = computed(() => query.pages.rows.value.filter(has))

  return { isOn, rows, has, toggle, clear }
}

export type ListSelection = ReturnType<typeof useListSelection>
