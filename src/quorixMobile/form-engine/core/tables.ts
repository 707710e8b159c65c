// The settings of tables inside a form. There are sub-forms ("table"), whose rows are stored in the record, and inner tables
// ("innerbusiness"), whose rows are records of their own.
import { tableColumnsOf } from './definition'
import type { FormMode, FormWidget } from './types'

/** The column `tableColumnModel` is added up in the form field `formColumnModel`. */
export interface TableSummaryLink {
  tableColumnModel?: string
  formColumnModel?: string
}

export interface TableOptions {
  summaryDataList?: TableSummaryLink[]
  // Sub-forms
  hiddenAdd?: boolean
  hiddenDel?: boolean
  // Sub-forms on the desktop
  hiddenEdit?: boolean
  showIndex?: boolean
  /** If set, the user edits a row in an area that opens below the row. */
  isExpandEdit?: boolean
  // Inner tables on the desktop
  showImport?: boolean
  showExport?: boolean
  // Inner tables
  showAdd?: boolean
  showDel?: boolean
  showCopy?: boolean
  showMove?: boolean
}

/** The commands in the menu of a row. */
export type RowOperation = 'copyUp' | 'copyDown' | 'copyEnd' | 'addUp' | 'addDown' | 'moveUp' | 'moveDown'

/** Returns true for an inner table, in which each row is a record of its own. */
export const isRecordTable = ({ type }: FormWidget) => type === 'innerbusiness'

/** Returns the columns of a table by their `key`. */
export const columnsByKey = (table: FormWidget): Record<string, FormWidget> =>
  Object.fromEntries(tableColumnsOf(table).map((column) => [column.key, column]))

const SYSTEM_COLUMNS = ['create_date', 'business_serial', 'identity_id', 'busenss_status']

/** Nobody enters the system columns, for example the record number. So they are only shown in read-only mode ("query"). */
export const isShownColumn = (table: FormWidget, { model, options }: FormWidget, mode: FormMode) =>
  !options.isHide && (mode === 'query' || !isRecordTable(table) || !SYSTEM_COLUMNS.includes(model))
