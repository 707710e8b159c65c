import { computed, watch } from 'vue'
import {
  sumRows,
  willBeSaved,
  type ColumnSum,
  type Row,
  type TableOptions,
  type TableSummaryLink,
} from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { LiveField, LiveForm } from '../liveTypes'

/**
 * Writes the sums of a table's columns into fields of the main form (the totals). Returns a function that writes the sums
 * immediately, also over typed totals.
 *
 * | when                          | the total                                                      |
 * | ----------------------------- | -------------------------------------------------------------- |
 * | a sum changes                 | becomes the sum                                                |
 * | a record is opened            | becomes the sum, because a colleague may have changed the rows |
 * | an approval request is opened | stays, because the applicant may have typed it                 |
 *
 * There are two exceptions. If the sum is 0 when the form opens, the total usually stays (see `replacesTotal`). And an
 * empty total gets the sum as soon as the table has rows.
 */
export function createSumWriter(
  table: LiveField,
  form: LiveForm,
  calculateMissing: (rows: Row[]) => void,
): () => void {
  const links = (table.widget.options as TableOptions).summaryDataList ?? []
  const rows = () => table.value as Row[]
  const sums = computed(() => sumRows(rows(), links))

  /** Writes the sums into empty totals, and into those that `mayReplace` allows to replace. */
  function writeSums(mayReplace: (total: ColumnSum) => boolean) {
    if (!table.isAlive) return
    for (const { model, sum } of sums.value) {
      const total = table.scope.models[model]
      // Does not write the same number again. This would start other calculations, and these could replace a value that
      // the user has entered.
      const isDue = isBlank(total) ? rows().length > 0 : Number(total) !== sum && mayReplace({ model, sum })
      if (isDue) table.setAssignRelationData(model, sum, [table.widget])
    }
  }

  const hasAmounts = ({ tableColumnModel = '' }: TableSummaryLink) =>
    rows().some((row) => willBeSaved(row) && !isBlank(row[tableColumnModel]))

  // If a calculated column was added to the form after the record was saved, all its amounts are missing. When the user
  // changes a row, only the amount of this row is calculated. So the other amounts are calculated here. Otherwise they
  // would be missing in the total.
  const rowsAtStart = rows().filter(willBeSaved)
  for (const link of links.filter((one) => !hasAmounts(one)))
    watch(
      () => hasAmounts(link),
      () => calculateMissing(rowsAtStart),
      { once: true },
    )

  // This also runs if the user has only moved a row, or changed another column. A typed total must then stay.
  watch(sums, (_, before) =>
    writeSums(({ model, sum }) => !before.some((other) => other.model === model && other.sum === sum)),
  )

  /**
   * Returns false for a sum of 0 if the user may have entered only the total, and no amounts. A locked total cannot be
   * typed. So it becomes 0 if the amounts are 0, for example because a colleague has cancelled all lines of an order.
   */
  function replacesTotal({ model, sum }: ColumnSum) {
    const { disabled, isShowText } = form.modelFieldsMap[model]?.options ?? {}
    const mayBeTyped = !disabled && !isShowText
    return (
      sum !== 0 || (!mayBeTyped && links.some((link) => link.formColumnModel === model && hasAmounts(link)))
    )
  }

  const isRequest = form.isRestored || (form.addorquery === 'query' && !form.editFlag)
  form.afterUpdate(() => writeSums((total) => !isRequest && replacesTotal(total)))
  return () => writeSums(replacesTotal)
}
