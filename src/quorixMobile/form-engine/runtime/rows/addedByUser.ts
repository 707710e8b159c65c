import { toRaw } from 'vue'
import type { Row } from '../../core/rows'

/**
 * The rows that the user has added to an open form, also from a spreadsheet, and copies of these rows. If the user then links a
 * record that fills the table, these rows stay, and all others are replaced.
 */
const addedRows = new WeakSet<Row>()

export const isAddedByUser = (row: Row) => addedRows.has(toRaw(row))

export const markAsAddedByUser = (row: Row) => void addedRows.add(toRaw(row))
