import { watch } from 'vue'
import { useLoad } from '@/common/use/useLoad'
import type { WorkProps } from './workProps'

/** Loads at once, and again whenever the followed values change. Only the newest answer counts. */
export function useWorkLoad<Value>(props: WorkProps, load: () => Promise<Value>) {
  const loaded = useLoad(load)
  watch(() => props.values, loaded.reload, { deep: true })
  return loaded
}

export type RowsLoad<Row> = ReturnType<typeof useLoad<Row[]>>
