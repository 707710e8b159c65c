import { effectScope, watch } from 'vue'
import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { getMenuBoardList, type Board } from '../../runtime/api/boardApi'
import type { Field, Form } from '../../runtime/types'
import { fillEmpty } from '../fillEmpty'

function loadMenuBoards({ menuId }: Form) {
  let request: ReturnType<typeof getMenuBoardList> | undefined
  // Loads the list in its own scope. Otherwise it would stop working when the table row that first requested
  // it is removed.
  const list = effectScope(true).run(() =>
    useLoadedList(() => (request = menuId ? getMenuBoardList(menuId) : undefined)),
  )
  const defaultBoard = async () => (await request)?.data?.find(({ defaultFlag }) => defaultFlag === '1')
  return { list, defaultBoard }
}

/** The boards of each form. All board fields of a form, and all cells of its tables, share one request. */
const byForm = new WeakMap<Form, ReturnType<typeof loadMenuBoards>>()

/**
 * Returns the boards of the form's menu, and fills an empty field with the default board. Fields with the
 * style "dialog" use neither, so the result is undefined for them.
 */
export function useMenuBoards(field: Field): LoadedList<Board> | undefined {
  const { form, widget } = field
  if (widget.options.showStyle === 'dialog') return undefined
  const boards = byForm.get(form) ?? loadMenuBoards(form)
  byForm.set(form, boards)

  // If the form was opened read-only, the field contains a stored record and gets no default board, even if
  // the user edits the record later.
  if (field.addorquery !== 'add') return boards.list

  const fill = () => form.waitFor(boards.defaultBoard().then((board) => board && fillEmpty(field, [board])))
  // Runs again if the list has failed to load and a retry succeeds, so that the default board is still filled
  // in.
  watch(
    () => boards.list?.hasFailed,
    (hasFailed) => hasFailed || fill(),
    { immediate: true },
  )
  return boards.list
}
