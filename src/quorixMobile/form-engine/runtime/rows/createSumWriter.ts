import { computed, watch } from 'vue'
import { isShownRow, sumRows, type ColumnSum, type Row, type TableOptions } from '../../core/rows'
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
 * There are two exceptions. If the sum is 0 when the form opens, the total stays, because the user may have entered only
 * the total, and no amounts. And an empty total gets the sum as soon as the table has rows.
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

  // If a calculated column was added to the form after the record was saved, all its amounts are missing. When the user
  // changes a row, only the amount of this row is calculated. So the other amounts are calculated here. Otherwise they
  // would be missing in the total.
  const rowsAtStart = rows().filter(isShownRow)
  for (const [at, { sum }] of sums.value.entries()) {
    const currentSum = () => sums.value[at]?.sum
    if (sum === 0) watch(currentSum, () => calculateMissing(rowsAtStart), { once: true })
  }

  // This also runs if the user has only moved a row, or changed another column. A typed total must then stay.
  watch(sums, (_, before) =>
    writeSums(({ model, sum }) => !before.some((other) => other.model === model && other.sum === sum)),
  )

  const isRequest = form.isRestored || (form.addorquery === 'query' && !form.editFlag)
  form.afterUpdate(() => writeSums(({ sum }) => sum !== 0 && !isRequest))
  return () => writeSums(({ sum }) => sum !== 0)
}
