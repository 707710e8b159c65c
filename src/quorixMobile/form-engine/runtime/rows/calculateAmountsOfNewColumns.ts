import { watch } from 'vue'
import { hasAmounts } from '../../core/columnSums'
import { willBeSaved, type Row } from '../../core/rows'
import type { TableSummaryLink } from '../../core/tables'
import type { RowFactory } from './rowFactory'

/**
 * If a calculated column was added to the form after the record was saved, all its amounts are missing. When the user
 * changes a row, only the amount of this row is calculated. This function then calculates the other amounts. Otherwise they
 * would be missing in the total.
 */
export function calculateAmountsOfNewColumns(
  rows: () => Row[],
  links: readonly TableSummaryLink[],
  rowFactory: RowFactory,
): void {
  const rowsAtStart = rows().filter(willBeSaved)
  for (const link of links.filter((one) => !hasAmounts(rowsAtStart, [one])))
    watch(
      () => hasAmounts(rows(), [link]),
      () => rowFactory.calculateMissingAmounts(rowsAtStart),
      { once: true },
    )
}
