import { toast } from '@/common/ui/toast'
import { columnsOf } from '../../core/definition'
import type { FormWidget } from '../../core/types'
import type { LiveTable } from '../../runtime/rows/liveTable'
import { buildLinkQuery, sourcesOutsideRows } from '../recordLink/listQuery'
import type { RecordPicker } from '../recordLink/recordPicker'
import type { BusinessInputValue, RecordLinkOptions } from '../recordLink/types'

/** Makes one row for each record that the user ticks in the picker of a link column. */
export function createBatchPick(table: LiveTable, pickRecords: RecordPicker['pickRecords']) {
  const batchColumns = columnsOf(table.widget).filter(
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

    /** For scripts: the picker's query for a menu, or false while a field that it needs is empty. */
    beforeGetList(menuId: string) {
      const filterData = (column?.options as RecordLinkOptions | undefined)?.filterData
      const built = buildLinkQuery(filterData, menuId, sourcesOutsideRows(table.field))
      if ('query' in built) return built.query
      toast(built.refusal)
      return false
    },
  }
}
