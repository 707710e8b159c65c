import { watch } from 'vue'
import { hasAmounts } from '../../core/columnSums'
import { willBeSaved, type Row } from '../../core/rows'
import type { TableOptions } from '../../core/tables'
import type { LiveField } from '../liveTypes'
import type { RowFactory } from './rowFactory'

/**
 * If an administrator has added a calculated column after the record was saved, the column is empty in all its rows. When the
 * user changes a row, only the amount of this row is calculated. This function then also calculates the other amounts.
 * Otherwise they would be missing in the sum of the column.
 */
export function completeNewColumns(table: LiveField, { calculateMissingAmounts }: RowFactory): void {
  const rows = () => table.value as Row[]
  const rowsAtStart = rows().filter(willBeSaved)
  const summedColumns = (table.widget.options as TableOptions).summaryDataList ?? []
  for (const column of summedColumns.filter((one) => !hasAmounts(rowsAtStart, [one])))
    watch(
      () => hasAmounts(rows(), [column]),
      () => calculateMissingAmounts(rowsAtStart),
      { once: true },
    )
}
