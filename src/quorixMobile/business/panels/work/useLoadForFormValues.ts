import { watch } from 'vue'
import { useKeepUpToDate } from '@/common/use/useKeepUpToDate'
import { useLoad } from '@/common/use/useLoad'
import type { WorkProps } from './workProps'

/**
 * Loads reports or tasks immediately, and again whenever the values of the form change. Only the newest
 * response is used.
 */
export function useLoadForFormValues<Value>(props: WorkProps, load: () => Promise<Value>) {
  const loaded = useLoad(load)
  useKeepUpToDate(loaded.reload)
  watch(() => props.values, loaded.reload, { deep: true })
  return loaded
}

export type RowsLoad<Row> = ReturnType<typeof useLoad<Row[]>>
