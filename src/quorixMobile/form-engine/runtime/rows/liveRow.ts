import { effectScope, markRaw, shallowRef, toRaw } from 'vue'
import { clone, hasSameContent } from '@/common/clone'
import { withOwnNames } from '@/common/ownNames'
import { columnsOf } from '../../core/definition'
import { isShownColumn, type Row } from '../../core/rows'
import type { FormMode, FormWidget } from '../../core/types'
import { LOADED } from '../fieldLogic'
import type { CreateField, FieldPlace, LiveField, LiveScope } from '../liveTypes'
import { causesOfWord, startDraft } from '../newestWord'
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
  /**
   * Gives the function that takes back what has been entered since. The values that return belong together, so nothing
   * reacts. What answers to earlier questions have brought meanwhile stays.
   */
  remember(): () => void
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
  const columns = columnsOf(table.widget)
  const models = columns.map(({ model }) => model)
  withOwnNames(toRaw(data), models)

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
    remember() {
      const earlier = clone(toRaw(data))
      const awaiting = cells.filter(({ isAwaiting }) => isAwaiting)
      const takeBack = startDraft(scope)
      return () => {
        const late = takeBack()
        for (const cell of cells) {
          const { model } = cell.widget
          const value = late.has(model) ? late.get(model) : earlier[model]
          if (hasSameContent(data[model], value)) continue
          // One that had not been answered when it was replaced has to ask again.
          scope.causes.set(model, awaiting.includes(cell) ? causesOfWord(scope, model) : [LOADED])
          data[model] = clone(value)
        }
        // Their totals were of what has just been taken back.
        for (const cell of cells)
          if (late.has(cell.widget.model)) cell.links.calculate(causesOfWord(scope, cell.widget.model))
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
    for (const column of columns) {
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
