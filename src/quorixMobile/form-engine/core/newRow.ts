import { clone } from '@/common/clone'
import { formatWidgetDate } from './dates'
import { getFiledDefData } from './defaults'
import { tableColumnsOf } from './definition'
import { generateUuid } from './ids'
import type { Row } from './rows'
import { isRecordTable } from './tables'
import type { FormWidget } from './types'
import { arrayValueTypes } from './values'

function columnDefault(column: FormWidget): unknown {
  if (!arrayValueTypes.has(column.type)) return getFiledDefData(column)
  const { defaultValue } = column.options
  return Array.isArray(defaultValue) ? clone(defaultValue) : []
}

/**
 * Creates a table row with its default values. The column `identity_id` gets the name of the user who adds the row,
 * and not an id. The backend expects this.
 */
export function newRow(table: FormWidget, userName: string | undefined): Row {
  const row: Row = isRecordTable(table)
    ? {
        // The row is not saved until the user changes it.
        delFlag: '-1',
        create_date: formatWidgetDate(new Date(), 'yyyy-MM-dd HH:mm:ss'),
        identity_id: userName,
      }
    : { isSet: false, id: generateUuid() }
  for (const column of tableColumnsOf(table)) {
    const value = columnDefault(column)
    if (value !== undefined || !(column.model in row)) row[column.model] = value
  }
  return row
}
