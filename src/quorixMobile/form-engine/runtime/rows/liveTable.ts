import { markRaw, proxyRefs, toRaw, toRef } from 'vue'
import { addMissingIds, isUntouchedNewRow, type Row } from '../../core/rows'
import { isRecordTable, type RowOperation, type TableOptions } from '../../core/tables'
import type { FormWidget } from '../../core/types'
import type { CreateField, FieldPlace, LiveField } from '../liveTypes'
import { createRowAdder } from './addRows'
import { completeNewColumns } from './completeNewColumns'
import { createSumWriter } from './createSumWriter'
import { followRows } from './followRows'
import { isCompleteRow } from './isCompleteRow'
import type { LiveRow } from './liveRow'
import { createRowReveal } from './revealRow'
import { createRowChanges } from './rowChanges'
import { createRowFactory } from './rowFactory'
import { createRowEditForm } from './rowForm'
import { createRowList } from './rowList'
import { createRowOperations } from './rowOperations'
import { createTablePlace } from './rowPlace'
import { createScriptMembers } from './scriptMembers'

/**
 * Creates the rows of a table inside a form, for the phone and the desktop. Call it in the effect scope of
 * the table's field.
 *
 * Each cell has its own `LiveField`, even if it is not rendered. It is validated together with the main form.
 * When a cell changes, the new value is written into the row object. When a row is added, moved or deleted,
 * the table gets a new list. Each row object has one `LiveRow`, which stays the same when the row is moved.
 */
export function createLiveTable(field: LiveField, fieldPlace: FieldPlace, createCell: CreateField) {
  const widget = field.widget as FormWidget<TableOptions>
  const allRows = () => field.value as Row[]
  // In an inner table, the user can move rows, unless the administrator has forbidden it.
  if (isRecordTable(widget)) widget.options.showMove ??= true
  // `toRaw`: the new ids are no input of the user, so nothing must react to them.
  else addMissingIds(toRaw(allRows()))

  const rowFactory = createRowFactory(field)
  const { noteChange, toggleRow } = createRowChanges(field, rowFactory)
  const place = createTablePlace(field, fieldPlace, createCell)
  // Creates the `LiveRow` of each row, and updates them whenever the list of rows changes.
  const followedRows = followRows(place, noteChange)
  const list = createRowList(field, followedRows)
  const rows = list.liveRows

  const adder = createRowAdder(list, rowFactory)
  const operations = createRowOperations(field, list, adder.getDefData)
  const rowForm = createRowEditForm(place, list)
  const { isFolded, revealed, reveal, revealFailure } = createRowReveal(rows, toggleRow)
  completeNewColumns(field, rowFactory)
  const summaryTableData = createSumWriter(field)

  /** Runs a command that the user has chosen. If it adds a row, also scrolls to this row. */
  function runCommand(command: () => void) {
    const before = rows.value
    command()
    // The command has already updated `rows`.
    const newRow = rows.value.find((row) => !before.includes(row))
    if (!newRow) return
    // In an inner table, a new row is not saved until the user changes it. But if its default values are already complete, the
    // user has nothing to enter. So the row counts as changed now.
    if (isUntouchedNewRow(newRow.data) && isCompleteRow(field, newRow)) noteChange(newRow.data)
    reveal(newRow)
  }

  const table = proxyRefs({
    field,
    widget,
    /** The rows without the deleted ones. */
    rows,
    /** True if the user can add, change and delete rows. The mode "add" means this, also in a stored record. */
    isEditable: toRef(() => place.mode() === 'add'),
    /** True while the whole table is collapsed. */
    isFolded,
    /** The row that must be scrolled into view. */
    revealed,
    reveal,
    /** Scrolls to the first row with an error. Returns false if there is none. */
    revealFailure,
    rowForm: proxyRefs(rowForm),
    /** For the button that adds a row. */
    addRow: () => runCommand(adder.handleAddRow),
    /** For the menu of a row: copies or moves the row, or adds one beside it. */
    operate: (row: LiveRow, operation: RowOperation) =>
      runCommand(() => operations.handleRowOpt(operation, row.index)),
    // `addRows.ts` explains these functions.
    appendRows: adder.appendRows,
    appendPicked: adder.appendPicked,
    addedRows: adder.addedRows,

    // Administrators' scripts also use all the following members. Never rename them.
    /** Creates a new row, but does not add it to the table. */
    getDefData: adder.getDefData,
    /** Replaces the rows by rows that are made from other records. */
    assignData: adder.assignData,
    handleRemove: operations.handleRemove,
    /** Like `operate`, but does not scroll to a new row, and never marks it as changed. */
    handleRowOpt: operations.handleRowOpt,
    /** Must be called after a row was changed without its cells. */
    handleItemChange: (_value: unknown, position: number) => noteChange(allRows()[position]),
    /** Collapses or expands a row. */
    showChildTable: toggleRow,
    /** Writes the sums of the columns into the fields for the totals. */
    summaryTableData,
    ...createScriptMembers(field, adder, operations, rowForm),
  })
  return markRaw(table)
}

export type LiveTable = ReturnType<typeof createLiveTable>
