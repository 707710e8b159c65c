import { computed, watch } from 'vue'
import { sumRows, type TableOptions } from '../../core/rows'
import type { LiveField, LiveForm } from '../liveTypes'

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
      if (table.scope.models[model] !== sum) table.setAssignRelationData(model, sum)
  }

  if (links.length) {
    watch(sums, summaryTableData)
    form.afterUpdate(summaryTableData)
  }
  return summaryTableData
}
