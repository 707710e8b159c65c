import { computed } from 'vue'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { useFieldRows } from '../fields/useFieldRows'
import type { BoundLine, RecordCardOptions } from './cardOptions'

/**
 * Returns a row for each record, with the texts of the record's card. In the row, the title has the key
 * `titleContent`. `keyInRow` returns the keys of the other texts.
 */
export function useRecordCardRows(
  records: () => Partial<BusinessRecord>[],
  options: () => RecordCardOptions,
  keyInRow: (line: BoundLine, index: number) => string,
) {
  const bindings = computed(() => {
    const { titleContent, dynamicDataList } = options()
    const lines = (dynamicDataList ?? []).map((line, index) => [keyInRow(line, index), line] as const)
    return { titleContent, ...Object.fromEntries(lines) }
  })
  const kinds = () => Object.fromEntries(Object.keys(bindings.value).map((key) => [key, 'text' as const]))
  return useFieldRows(records, kinds, () => bindings.value)
}
