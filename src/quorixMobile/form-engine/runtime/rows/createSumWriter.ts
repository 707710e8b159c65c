import { computed, watch } from 'vue'
import { hasAmounts, sumRows, type ColumnSum } from '../../core/columnSums'
import { willBeSaved, type Row } from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { TableOptions } from '../../core/tables'
import type { LiveField } from '../liveTypes'
import type { RowFactory } from './rowFactory'

/**
 * Writes the sums of a table's columns into fields of the main form (the totals):
 *
 * | when                              | the total                                                      |
 * | --------------------------------- | -------------------------------------------------------------- |
 * | a sum changes                     | becomes the sum                                                |
 * | a record is opened                | becomes the sum, because a colleague may have changed the rows |
 * | a record with the sum 0 is opened | stays, unless it is locked and the rows contain amounts        |
 * | an approval request is opened     | stays, because the applicant may have typed it                 |
 *
 * An empty total always gets the sum, as soon as the table has rows.
 * Returns a function with which scripts write the sums, as when a record is opened.
 */
export function createSumWriter(table: LiveField, rowFactory: RowFactory): () => void {
  const { form, widget } = table
  const links = (widget.options as TableOptions).summaryDataList ?? []
  const rows = () => table.value as Row[]
  const sums = computed(() => sumRows(rows(), links))

  // If a calculated column is newer than the record, all its amounts are missing. When the user changes a row, only the amount
  // of this row is calculated. The other amounts are then calculated here. Otherwise they would be missing in the sum.
  const rowsAtStart = rows().filter(willBeSaved)
  for (const link of links.filter((one) => !hasAmounts(rowsAtStart, [one])))
    watch(
      () => hasAmounts(rows(), [link]),
      () => rowFactory.calculateMissingAmounts(rowsAtStart),
      { once: true },
    )

  /** Writes the sums into empty totals, and into those that `mayReplace` allows to replace. */
  function writeSums(mayReplace: (sum: ColumnSum) => boolean) {
    if (!table.isAlive) return
    for (const columnSum of sums.value) {
      const { model, sum } = columnSum
      const total = table.scope.models[model]
      // Does not write the same number again. This would start other calculations, and these could replace a value that
      // the user has entered.
      const isDue = isBlank(total) ? rows().length > 0 : Number(total) !== sum && mayReplace(columnSum)
      if (isDue) table.setAssignRelationData(model, sum, [widget])
    }
  }

  // This also runs if the user has only moved a row, or changed another column. A typed total must then stay.
  watch(sums, (_, before) =>
    writeSums(({ model, sum }) => !before.some((other) => other.model === model && other.sum === sum)),
  )

  /** Returns true if a sum may replace the total of an opened record. A sum of 0 may only mean that the amounts are missing. */
  function mayReplaceStoredTotal({ model, sum }: ColumnSum) {
    if (sum !== 0) return true
    const { disabled, isShowText } = form.modelFieldsMap[model]?.options ?? {}
    const isLocked = disabled || isShowText
    // The user may have typed only the total, and no amounts.
    if (!isLocked) return false
    // If there are amounts, they are all 0, for example because a colleague has cancelled all lines of an order.
    const ownLinks = links.filter(({ formColumnModel }) => formColumnModel === model)
    return hasAmounts(rows(), ownLinks)
  }

  // An approval request is not stored as a record yet (`editFlag`). Either the applicant opens it again (`isRestored`), or the
  // approver reads it ("query"). `isRestored` is also true for an unsent work report. Its typed total stays, too.
  const isApprovalRequest = form.isRestored || (form.addorquery === 'query' && !form.editFlag)
  form.afterUpdate(() => writeSums((sum) => !isApprovalRequest && mayReplaceStoredTotal(sum)))
  return () => writeSums(mayReplaceStoredTotal)
}
