import { toRaw } from 'vue'
import { writeRowIndexes, type Row } from '../../core/rows'
import { isRecordTable } from '../../core/tables'
import type { LiveField } from '../liveTypes'
import type { FollowedRows } from './followRows'
import type { RowSource } from './rowSource'

/** Reads and replaces the list of rows that a table contains, including deleted rows. */
export function createRowList(table: LiveField, { rows: liveRows, updateRows }: FollowedRows) {
  function store(write: (rows: Row[]) => void, rows: Row[], source: RowSource) {
    // The page gets the list immediately, so the row numbers must be written before that.
    if (isRecordTable(table.widget)) writeRowIndexes(rows)
    write(rows)
    updateRows(source)
  }

  return {
    /** Contains a `LiveRow` for each row that is not deleted. It is up to date after each call of the functions below. */
    liveRows,
    /** Returns a new list with the same row objects. */
    copy(): Row[] {
      // A script may have changed the list a moment ago.
      updateRows()
      return (table.value as Row[]).map(toRaw)
    },
    /**
     * Stores a list that the user has changed. `source` says where the new rows in it come from. Always pass a new list, for
     * example the changed list from `copy`. Vue would not notice a change if the same list were stored again.
     */
    set: (rows: Row[], source: RowSource = { origin: 'new' }) => store(table.set, rows, source),
    /** Like `set`, but for rows that the form adds itself. They do not count as input of the user. */
    fill: (rows: Row[]) => store(table.fill, rows, { origin: 'new' }),
  }
}

export type RowList = ReturnType<typeof createRowList>
