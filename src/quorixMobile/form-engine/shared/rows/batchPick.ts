import { tableColumnsOf } from '../../core/definition'
import type { FormWidget } from '../../core/types'
import type { LiveTable } from '../../runtime/rows/liveTable'
import { linkQueryOrToast, sourcesOutsideRows } from '../recordLink/listQuery'
import type { RecordPicker } from '../recordLink/recordPicker'
import type { BusinessInputValue, RecordLinkOptions } from '../recordLink/types'

/**
 * Lets the user add several rows to a table in one step. The user selects records in the record picker, and
 * each selected record becomes a new row.
 */
export function createBatchPicker(table: LiveTable, pickRecords: RecordPicker['pickRecords']) {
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
     * Only for scripts. Returns the query for the records of a menu. If the query needs a form field that is
     * still empty, shows a message and returns false.
     */
    beforeGetList(menuId: string) {
      const filterData = (column?.options as RecordLinkOptions | undefined)?.filterData
      return linkQueryOrToast(filterData, menuId, sourcesOutsideRows(table.field))
    },
  }
}
