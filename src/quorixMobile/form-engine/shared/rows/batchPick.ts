import { toast } from '@/common/ui/toast'
import { tableColumnsOf } from '../../core/definition'
import type { FormWidget } from '../../core/types'
import type { LiveTable } from '../../runtime/rows/liveTable'
import { buildLinkQuery, sourcesOutsideRows } from '../recordLink/listQuery'
import type { RecordPicker } from '../recordLink/recordPicker'
import type { BusinessInputValue, RecordLinkOptions } from '../recordLink/types'

/**
 * Lets the user add several rows to a table in one step. The user selects records in the picker of a link
 * column, and each record becomes a new row.
 */
export function createBatchPick(table: LiveTable, pickRecords: RecordPicker['pickRecords']) {
  const batchColumns = tableColumnsOf(table.widget).filter(
    ({ type, options }) => type === 'businessinput' && options.multipleSelect,
  )
  let column = batchColumns[0]

  function dialogChange(records: BusinessInputValue[]) {
    if (column) table.reveal(table.appendPicked(column, records)[0])
  }

  return {
    batchColumns,
    dialogChange,

    businessInputSelect(this: void, chosen: FormWidget) {
      column = chosen
      return pickRecords(table.field, chosen, dialogChange)
    },

    /**
     * For scripts: returns the query for the records of a menu in the picker. If a field that the filter
     * needs is empty, shows a message and returns false.
     */
    beforeGetList(menuId: string) {
      const filterData = (column?.options as RecordLinkOptions | undefined)?.filterData
      const built = buildLinkQuery(filterData, menuId, sourcesOutsideRows(table.field))
      if ('query' in built) return built.query
      toast(built.refusal)
      return false
    },
  }
}
