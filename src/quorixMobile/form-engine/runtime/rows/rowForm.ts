import { onScopeDispose, reactive, ref, shallowRef, toRaw } from 'vue'
import { clone } from '@/common/clone'
import { toast } from '@/common/ui/toast'
import { markChanged, type Row } from '../../core/rows'
import { createValidator } from '../validator'
import { createLiveRow, type LiveRow } from './liveRow'
import type { RowList } from './rowList'
import type { RowPlace, TablePlace } from './rowPlace'
import { isAddedByUser, markAsAddedByUser } from './rowSource'

/** The position (`index`) of the copy that the user edits. The copy is not in the table. */
export const EDITED_COPY = -1

/**
 * Creates a form in which the user edits a single row. Only scripts open it. The user edits a copy. When the
 * copy is saved and valid, it replaces the row.
 */
export function createRowEditForm(tablePlace: TablePlace, list: RowList) {
  const editedCopy = shallowRef<LiveRow>()
  const isOpen = ref(false)
  let original: LiveRow | undefined

  const place: RowPlace = {
    ...tablePlace,
    // The form has its own validator, so that its errors do not prevent saving the main form.
    validator: createValidator(),
    // The user can always edit the copy, and all its cells are validated.
    mode: () => 'add',
    mustBeValidated: () => true,
    write: (copy, model, value) => (copy[model] = value),
    noteChange: markChanged,
  }
  onScopeDispose(() => editedCopy.value?.end())

  function editData(position: number) {
    const chosen = list.liveRows.value.find(({ index }) => index === position)
    if (!chosen) return
    original = chosen
    editedCopy.value?.end()
    const copy = reactive(clone(chosen.data))
    // 'enteredEarlier': linked records and requests fill nothing when the copy is created.
    editedCopy.value = createLiveRow(place, copy, EDITED_COPY, {
      origin: 'enteredEarlier',
      isStored: chosen.isStored,
    })
    isOpen.value = true
  }

  /** Replaces a row of the table by its edited copy. The new cells keep the values that the user has entered. */
  function replaceRow(row: LiveRow, copy: Row) {
    // Must come first, because it also updates `list.liveRows` and `row.index`.
    const allRows = list.copy()
    // The row may have been removed while the copy was being edited.
    if (!list.liveRows.value.includes(row)) return
    allRows[row.index] = copy
    // Rows with this mark stay when a linked record fills the table.
    if (isAddedByUser(row.data)) markAsAddedByUser(copy)
    list.set(allRows, { origin: 'enteredEarlier', isStored: row.isStored })
  }

  async function saveData() {
    const copy = editedCopy.value
    place.form.commitTyped()
    // Sends failed requests again, and waits for all responses that will fill the copy. A response that arrives after
    // the copy has replaced the row would be lost.
    copy?.cells.forEach((cell) => cell.retryFollowUpRequests())
    await place.form.settled()
    const allCells = undefined
    const isSave = true
    const [failure] = await place.validator.validate(allCells, isSave)
    if (!copy || copy !== editedCopy.value || !isOpen.value) return
    if (failure) return toast(`${failure.field.widget.name ?? ''}${failure.message}`)
    if (original) replaceRow(original, clone(toRaw(copy.data)))
    copy.end()
    isOpen.value = false
  }

  return { editedCopy, isOpen, editData, saveData }
}

export type RowEditForm = ReturnType<typeof createRowEditForm>
