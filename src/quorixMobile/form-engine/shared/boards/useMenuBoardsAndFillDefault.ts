import { effectScope, watch } from 'vue'
import { logUnlessShown } from '@/common/http/failure'
import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { getMenuBoardList, type Board } from '../../runtime/api/boardApi'
import type { Form } from '../../runtime/formTypes'
import type { Field } from '../../runtime/types'
import { fillDefaultItems, wantsDefaultItems } from '../fillDefaultItems'

function loadMenuBoards({ menuId }: Form) {
  let request: ReturnType<typeof getMenuBoardList> | undefined
  // All fields of the form share this list, so it gets its own effect scope. Otherwise it would belong to the
  // field that loads it first, and would stop working when this field is removed, for example with its table
  // row.
  const list = effectScope(true).run(() =>
    useLoadedList(() => (request = menuId ? getMenuBoardList(menuId) : undefined)),
  )
  const defaultBoard = async () => (await request)?.data?.find(({ defaultFlag }) => defaultFlag === '1')
  return { list, defaultBoard }
}

/**
 * The work boards (看板) of each open form. They are loaded once and shared by all board fields of the form,
 * including those in tables.
 */
const byForm = new WeakMap<Form, ReturnType<typeof loadMenuBoards>>()

/**
 * Returns the work boards (看板) that the user can select in this field. If the field is empty and belongs to a
 * new record or table row, also fills in the default board.
 * For fields with the style "dialog", returns undefined and fills in nothing.
 */
export function useMenuBoardsAndFillDefault(field: Field): LoadedList<Board> | undefined {
  const { form, widget } = field
  if (widget.options.showStyle === 'dialog') return undefined
  const boards = byForm.get(form) ?? loadMenuBoards(form)
  byForm.set(form, boards)

  // If the form was opened in read-only mode, it shows an existing record. Such a record gets no default
  // board, even if the user starts editing it later.
  if (field.addorquery !== 'add') return boards.list

  async function fill() {
    const board = await boards.defaultBoard()
    if (board) fillDefaultItems(field, [board])
  }
  field.setFollowUpRequest({
    async ask(undefinedIfRefused) {
      if (boards.list?.hasFailed) await boards.list.reload()
      await undefinedIfRefused(fill())
    },
    isStillNeeded: () => wantsDefaultItems(field),
    giveUp: () => {},
  })
  // If the boards have failed to load, the user can load them again by tapping "retry".
  watch(
    () => boards.list?.rows,
    () => void fill().catch(logUnlessShown),
  )
  return boards.list
}
