import type { LoadedList } from '@/common/use/loadedList'
import type { MenuGroup } from '../../../runtime/api/menuGroupApi'
import type { Field } from '../../../runtime/types'
import { fillDefaultItems } from '../../../shared/fillDefaultItems'
import { itemsOf } from '../../../shared/storedItems'

type DesignedGroup = MenuGroup & { checked?: string }

/**
 * Returns the groups that the user can select directly in the form.
 * Also selects the default groups if the field is empty.
 */
export function useGroupsAndFillDefault(field: Field): LoadedList<MenuGroup> {
  const { groupDefault, isRadio, options, showStyle } = field.widget.options
  const designed = itemsOf<DesignedGroup>(options)
  const rows = designed.map(({ groupId, groupName }) => ({ groupId, groupName }))
  const ticked = rows.filter((_, index) => designed[index]?.checked === '1')

  if (showStyle === 'dialog') fillDefaultItems(field, itemsOf(groupDefault))
  else if (showStyle === 'checkbox') fillDefaultItems(field, isRadio ? ticked.slice(-1) : ticked)
  return { rows, hasFailed: false, reload: () => Promise.resolve() }
}
