import { effectScope, markRaw, shallowRef } from 'vue'
import { clone, hasSameContent } from '@/common/clone'
import { columnsOf } from '../../core/definition'
import { isShownColumn, type Row } from '../../core/rows'
import type { FormMode, FormWidget } from '../../core/types'
import { LOADED } from '../fieldLogic'
import type { CreateField, FieldPlace, LiveField, LiveScope } from '../liveTypes'
import type { RowOrigin } from '../types'

/** What the rows of one table have in common. */
export interface RowPlace extends Omit<FieldPlace, 'scope'> {
  table: LiveField
  createCell: CreateField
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
  /** The panel under the row is open. Only the desktop has one, and it shows the hidden columns too. */
  isUnfolded: boolean
  /** Gives the cells the values that they had at an earlier moment. These belong together, so nothing reacts. */
  restore(earlier: Row): void
  end(): void
}

let lastKey = 0

/** The cells of one row, drawn or not. They live until `end`. */
export function createLiveRow(place: RowPlace, data: Row, position: number, origin: RowOrigin): LiveRow {
  const { form, table, rank } = place
  const index = shallowRef(position)
  const isUnfolded = shallowRef(false)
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
    get isUnfolded() {
      return isUnfolded.value
    },
    set isUnfolded(isOpen) {
      isUnfolded.value = isOpen
    },
    restore(earlier) {
      const silent = [LOADED, ...(form.data.config.pluginList ?? []), ...columnsOf(table.widget)]
      for (const { model } of columnsOf(table.widget)) {
        if (hasSameContent(data[model], earlier[model])) continue
        scope.causes.set(model, silent)
        data[model] = clone(earlier[model])
      }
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
      ...origin,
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
      // An upload goes on in a folded panel, and a save must not go without it.
      const isChecked = () =>
        place.isChecked() &&
        (isUnfolded.value || cell.isUploading || isShownColumn(table.widget, column, form.addorquery))
      const cell: LiveField = place.createCell(column, { form, scope, rank, isChecked })
      cells.push(cell)
    }
  })
  return row
}
