import { effectScope, markRaw, shallowRef } from 'vue'
import { columnsOf } from '../../core/definition'
import { isShownColumn, type Row } from '../../core/rows'
import type { FormMode, FormWidget } from '../../core/types'
import { createField, type FieldPlace } from '../field'
import type { LiveField, LiveScope } from '../liveTypes'

/** What the rows of one table have in common. */
export interface RowPlace extends Omit<FieldPlace, 'scope'> {
  table: LiveField
  fieldsMap: Record<string, FormWidget>
  containerKey: string
  validator: LiveScope['validator']
  mode: () => FormMode
  write: (row: LiveRow, model: string, value: unknown) => void
  noteChange: (row: LiveRow) => void
  /** Only the row form has one. */
  original?: () => LiveRow | undefined
}

export interface LiveRow {
  /** Tells the row from all others for as long as it lives. It is no part of the data. */
  readonly key: number
  /** Reactive. */
  readonly data: Row
  /** The position in the whole list. */
  index: number
  /** One for each column, hidden ones too. */
  readonly cells: readonly LiveField[]
  end(): void
}

let lastKey = 0

/** The cells of one row, drawn or not. They live until `end`. */
export function createLiveRow(place: RowPlace, data: Row, position: number, isFilledIn: boolean): LiveRow {
  const { form, table, rank } = place
  const index = shallowRef(position)
  const lifetime = effectScope(true)
  const cells: LiveField[] = []

  const row: LiveRow = markRaw({
    key: ++lastKey,
    cells,
    data,
    get index() {
      return index.value
    },
    set index(at) {
      index.value = at
    },
    end: () => lifetime.stop(),
  })

  const scope: LiveScope = {
    models: data,
    get addorquery() {
      return place.mode()
    },
    row: {
      table,
      isFilledIn,
      get index() {
        return index.value
      },
      get originalIndex() {
        return place.original?.()?.index
      },
    },
    fieldsMap: place.fieldsMap,
    containerKey: place.containerKey,
    validator: place.validator,
    causes: new Map(),
    write: (model, value) => lifetime.active && place.write(row, model, value),
    noteChange: () => place.noteChange(row),
  }

  lifetime.run(() => {
    for (const column of columnsOf(table.widget)) {
      const isChecked = () => place.isChecked() && isShownColumn(table.widget, column, form.addorquery)
      cells.push(createField(column, { form, scope, rank, isChecked }))
    }
  })
  return row
}
