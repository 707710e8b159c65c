import type { Field } from '../../../runtime/types'
import { useMenuBoardsAndFillDefault } from '../../../shared/boards/useMenuBoardsAndFillDefault'
import { fillEmpty } from '../../../shared/fillEmpty'
import { itemsOf } from '../../../shared/storedItems'

/**
 * Returns the boards that the user can select directly in the form. Returns none if the user selects boards
 * in a dialog. In this case, an empty field is filled with the default board of the form's definition.
 */
export function useBoardChoicesAndFillDefault(field: Field) {
  const { boardDefault, showStyle } = field.widget.options
  if (showStyle === 'dialog') fillEmpty(field, itemsOf(boardDefault))
  return useMenuBoardsAndFillDefault(field)
}
