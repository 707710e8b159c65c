// Decides which buttons and menu items a table has in editing mode.
import { isRecordTable, type RowOperation, type TableOptions } from '../../core/tables'
import type { FormWidget } from '../../core/types'

export interface TableControls {
  canAdd?: boolean
  canDelete?: boolean
  hasRowMenu?: boolean
}

export function controlsOf(table: FormWidget<TableOptions>): TableControls {
  const { hiddenAdd, hiddenDel, showAdd, showDel, showCopy, showMove } = table.options
  return isRecordTable(table)
    ? { canAdd: showAdd, canDelete: showDel, hasRowMenu: showCopy || showAdd || showMove }
    : { canAdd: !hiddenAdd, canDelete: !hiddenDel }
}

const ROW_MENU: { text: string; operation: RowOperation; option: keyof TableOptions }[] = [
  { text: '复制到上一行', operation: 'copyUp', option: 'showCopy' },
  { text: '复制到下一行', operation: 'copyDown', option: 'showCopy' },
  { text: '复制到最后一行', operation: 'copyEnd', option: 'showCopy' },
  { text: '向上插入行', operation: 'addUp', option: 'showAdd' },
  { text: '向下插入行', operation: 'addDown', option: 'showAdd' },
  { text: '上移', operation: 'moveUp', option: 'showMove' },
  { text: '下移', operation: 'moveDown', option: 'showMove' },
]

/**
 * Returns the menu items of a row. `index` is the position of the row among the visible rows, and `length` is
 * the number of visible rows.
 */
export function rowMenuOf(options: TableOptions, index: number, length: number) {
  const isPossible = (operation: RowOperation) =>
    !(operation === 'moveUp' && index === 0) && !(operation === 'moveDown' && index === length - 1)
  return ROW_MENU.filter(({ operation, option }) => options[option] && isPossible(operation))
}
