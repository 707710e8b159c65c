import type { LoadedList } from '@/common/use/loadedList'
import type { Board } from '../../../runtime/api/boardApi'
import type { Field } from '../../../runtime/types'
import { useMenuBoardsAndFillDefault } from '../../../shared/boards/useMenuBoardsAndFillDefault'
import { fillDefaultItems } from '../../../shared/fillDefaultItems'
import { itemsOf } from '../../../shared/storedItems'

/**
 * Returns the boards that the user can select directly in the form. Returns undefined if the user selects
 * boards in a dialog.
 * Also fills an empty field with its default boards.
 */
export function useBoardsAndFillDefault(field: Field): LoadedList<Board> | undefined {
  const { boardDefault, showStyle } = field.widget.options
  if (showStyle === 'dialog') fillDefaultItems(field, itemsOf(boardDefault))
  return useMenuBoardsAndFillDefault(field)
}
