import { computed, watch } from 'vue'
import { sumRows, type TableOptions } from '../../core/rows'
import { isBlank } from '../../core/rules'
import type { LiveField, LiveForm } from '../liveTypes'

/** A record may have stored it as a text: that is no change, and a total that was agreed stays. */
const isNumber = (stored: unknown, sum: number) => !isBlank(stored) && Number(stored) === sum

/** Keeps the sums of a table in the fields of the main form. Gives the function that writes them now. */
export function followSums(table: LiveField, form: LiveForm): () => void {
  const links = (table.widget.options as TableOptions).summaryDataList ?? []
  const rows = () => table.value as unknown[]
  const sums = computed(() => sumRows(rows(), links))
  // A table that opens empty leaves its fields alone; one that loses its last row sets them to 0.
  let hasHadRows = rows().length > 0

  function summaryTableData() {
    hasHadRows ||= rows().length > 0
    if (!hasHadRows || !table.isAlive) return
    for (const { model, sum } of sums.value)
      if (!isNumber(table.scope.models[model], sum)) table.setAssignRelationData(model, sum, [table.widget])
  }

  if (links.length) {
    watch(sums, summaryTableData)
    form.afterUpdate(summaryTableData)
  }
  return summaryTableData
}
