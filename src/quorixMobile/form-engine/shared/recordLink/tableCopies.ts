// A linked record can fill tables of the form. Example: a receipt gets the lines of its order. This file decides which
// rows such a table gets, and which of its own rows it keeps.
import { willBeSaved, type Row } from '../../core/rows'
import type { Field } from '../../runtime/types'
import { listOrEmpty } from '../storedValue'
import type { CopyTargets } from './copyTargets'

const CHECK_ROWS = '的明细已加入表格，请核对后再保存'
/** A save that was waiting for a response usually validates the form within this time after the response. */
const WAITING_SAVE_MS = 3000

interface InnerTable {
  addedRows?(includesEmpty?: boolean): Row[]
  assignData?(relation: object | undefined, records: unknown, kept?: Row[]): void
}

const innerTableOf = ({ form }: Field, table: string) => form.getComponent<InnerTable>(`fm-${table}`)

/**
 * Returns the rows that stay in the table when the linked record fills it: those that the user has added. Returns
 * undefined if the record must not fill the table, because since the choice, the user has changed other rows, or the
 * form was reset.
 */
function rowsToKeep({ field, tableFiller }: CopyTargets, table: string): Row[] | undefined {
  const innerTable = innerTableOf(field, table)
  if (tableFiller.mayFill(table)) return innerTable?.addedRows?.() ?? []
  if (!field.isAlive) return undefined
  // The user may have added the first row before the rows of the linked record have arrived, and may be filling it in.
  const added = innerTable?.addedRows?.(true) ?? []
  const rows = field.form.models[table]
  return added.length && Array.isArray(rows) && rows.length === added.length ? added : undefined
}

/** Returns false if the linked record must not fill this table, because the user has changed it since the choice. */
export const mayFillTable = (targets: CopyTargets, table: string): boolean => !!rowsToKeep(targets, table)

/**
 * Replaces the rows of a table by `records`: the rows that the linked record contains. If it has no value for this
 * table, for example because it is older than the table, the table stays as it is.
 */
export function fillTable(
  targets: CopyTargets,
  table: string,
  relation: object | undefined,
  records: unknown,
) {
  const { field, tableFiller } = targets
  const keptRows = rowsToKeep(targets, table)
  if (!keptRows || records === undefined) return
  const hasTypedMeanwhile = !tableFiller.mayFill(table) && keptRows.some(willBeSaved)
  innerTableOf(field, table)?.assignData?.(relation, records, keptRows)
  const hasNewRows = listOrEmpty(field.form.models[table]).length > keptRows.length
  // While the rows were loading, the user may have typed them by hand. A save that is already waiting would then store
  // them twice.
  if (hasTypedMeanwhile && hasNewRows)
    void field.refuseSaveUntil(new Promise((end) => setTimeout(end, WAITING_SAVE_MS)), CHECK_ROWS)
}
