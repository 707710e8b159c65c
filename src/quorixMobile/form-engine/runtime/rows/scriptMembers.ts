import { onScopeDispose, toRef } from 'vue'
import { isRecord } from '@/common/json'
import { EventBus } from '@/quorixMobile/designers-code/eventBus'
import type { Row } from '../../core/rows'
import type { LiveField } from '../liveTypes'
import type { RowAdder } from './addRows'
import { EDITED_COPY, type RowEditForm } from './rowForm'
import type { RowOperations } from './rowOperations'

/**
 * Creates the members of a table that only administrators' scripts use. Never rename them. Our own code uses other members
 * (`liveTable.ts`), also if they do the same.
 */
export function createScriptMembers(
  table: LiveField,
  adder: RowAdder,
  operations: RowOperations,
  rowForm: RowEditForm,
) {
  const allRows = () => table.value as Row[]

  /**
   * Writes a value into a cell, which notices it and reacts to it. With the position `EDITED_COPY`, writes into the form for
   * editing a single row.
   */
  function setData(value: unknown, model: string, position: number) {
    const row = position === EDITED_COPY ? rowForm.editedCopy.value?.data : allRows()[position]
    if (isRecord(row)) row[model] = value
  }
  // Scripts can also use this channel. It reaches the table in every open form with the same definition.
  onScopeDispose(EventBus.subscribe(`on-change-table-${table.widget.key}`, setData))

  return {
    /** The whole list, including deleted rows. */
    dataModel: toRef(allRows),
    setData,
    /** Like `addRow`, but does not scroll to the new row, and never marks it as changed. */
    handleAddRow: adder.handleAddRow,
    addTableItem: adder.handleAddRow,
    deleteTableItem: operations.handleRemove,
    // Open and save the form for editing a single row.
    editData: rowForm.editData,
    saveData: rowForm.saveData,
  }
}
