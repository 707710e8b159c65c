import { effectScope, watch } from 'vue'
import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { getMenuBoardList, type Board } from '../../runtime/api/boardApi'
import type { Field, Form } from '../../runtime/types'
import { fillEmpty } from '../fillEmpty'

function loadMenuBoards({ menuId }: Form) {
  let request: ReturnType<typeof getMenuBoardList> | undefined
  // It must outlive the row that happened to ask first.
  const list = effectScope(true).run(() =>
    useLoadedList(() => (request = menuId ? getMenuBoardList(menuId) : undefined)),
  )
  const defaultBoard = async () => (await request)?.data?.find(({ defaultFlag }) => defaultFlag === '1')
  return { list, defaultBoard }
}

/** All board fields of a form, and all cells of its tables, share one request. */
const byForm = new WeakMap<Form, ReturnType<typeof loadMenuBoards>>()

/** The boards of the form's menu, whose default one fills an empty field. The dialog style uses neither. */
export function useMenuBoards(field: Field): LoadedList<Board> | undefined {
  const { form, widget } = field
  if (widget.options.showStyle === 'dialog') return undefined
  const boards = byForm.get(form) ?? loadMenuBoards(form)
  byForm.set(form, boards)

  // One that opens to be read holds a stored record, also when it is edited later.
  if (field.addorquery !== 'add') return boards.list

  const fill = () => form.waitFor(boards.defaultBoard().then((board) => board && fillEmpty(field, [board])))
  // A retry after a failure brings the default along, too.
  watch(
    () => boards.list?.hasFailed,
    (hasFailed) => hasFailed || fill(),
    { immediate: true },
  )
  return boards.list
}
