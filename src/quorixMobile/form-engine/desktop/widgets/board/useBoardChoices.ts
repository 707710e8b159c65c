import type { Field } from '../../../runtime/types'
import { useMenuBoards } from '../../../shared/boards/useMenuBoards'
import { fillEmpty } from '../../../shared/fillEmpty'
import { itemsOf } from '../../../shared/storedItems'

/** The boards to choose from in place. In the dialog style there are none, and the default is the designer's. */
export function useBoardChoices(field: Field) {
  const { boardDefault, showStyle } = field.widget.options
  if (showStyle === 'dialog') fillEmpty(field, itemsOf(boardDefault))
  return useMenuBoards(field)
}
