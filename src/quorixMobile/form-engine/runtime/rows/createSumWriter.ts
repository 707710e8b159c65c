import { computed, watch } from 'vue'
import { hasAmounts, sumRows, type ColumnSum } from '../../core/columnSums'
import { isAlwaysLocked } from '../../core/definition'
import type { Row } from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { TableOptions } from '../../core/tables'
import type { LiveField } from '../liveTypes'

/**
 * Writes the sums of a table's columns into fields of the main form (the totals). An empty total gets the sum as soon as the
 * table has rows. Another total is replaced in these cases:
 *
 * | when                              | is the total replaced?                                               |
 * | --------------------------------- | -------------------------------------------------------------------- |
 * | the sum changes                   | yes                                                                  |
 * | a record is opened                | yes, because a colleague may have changed the rows                   |
 * | a record with the sum 0 is opened | only if the user cannot type the total, and the rows contain amounts |
 * | an approval request is opened     | no, because the applicant may have typed the total                   |
 * | an unsent work report is opened   | no, because the user may have typed the total                        |
 *
 * Returns a function with which scripts write the sums, as when a record is opened.
 */
export function createSumWriter(table: LiveField): () => void {
  const { form, widget } = table
  /** Each link names a column, and the field for its total. */
  const links = (widget.options as TableOptions).summaryDataList ?? []
  const rows = () => table.value as Row[]
  const sums = computed(() => sumRows(rows(), links))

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

  // Vue also reports a change of `sums` if the user has only moved a row, or changed another column. A typed total must then
  // stay, so only the sums that differ are written.
  watch(sums, (_, before) =>
    writeSums(({ model, sum }) => !before.some((other) => other.model === model && other.sum === sum)),
  )

  function mayReplaceInOpenedRecord({ model, sum }: ColumnSum) {
    if (sum !== 0) return true
    // The user may have typed only the total, and no amounts.
    if (!isAlwaysLocked(form.modelFieldsMap[model])) return false
    // If there are amounts, they are all 0, for example because a colleague has cancelled all lines of an order.
    const ownLinks = links.filter(({ formColumnModel }) => formColumnModel === model)
    return hasAmounts(rows(), ownLinks)
  }

  // If a form is read-only ("query"), but shows no stored record (`editFlag`), an approver is reading a request.
  const isReadByApprover = form.addorquery === 'query' && !form.editFlag
  // `isRestored` is true if the applicant opens the request again, and for an unsent work report.
  const keepsTypedTotals = form.isRestored || isReadByApprover
  form.afterUpdate(() => writeSums(keepsTypedTotals ? () => false : mayReplaceInOpenedRecord))

  return () => writeSums(mayReplaceInOpenedRecord)
}
