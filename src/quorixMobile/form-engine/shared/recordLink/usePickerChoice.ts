import { computed } from 'vue'
import { useSelection } from '@/common/use/useSelection'
import type { DialogMenu } from '@/quorixMobile/foundation/api/menuMetaApi'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'
import { linkOf, linkTo } from './linkValue'
import type { PickerSettings } from './pickerSettings'
import type { BusinessInputValue } from './types'

export interface Picked {
  value: BusinessInputValue
  /**
   * The complete record. Missing if the record was already selected when the picker opened, because the form
   * field only stores a link to it.
   */
  record?: BusinessRecord
}

/** The records that the user has selected in a record picker. All tabs of the picker share this selection. */
export function usePickerChoice(settings: PickerSettings) {
  const multiple = settings.checkType === 'checkbox'
  const current = linkOf(settings.currentBusinessInput)
  const locked = new Set(settings.disableList)
  const selection = useSelection<Picked>({
    keyOf: ({ value }) => value.businessId,
    multiple,
    initial: current && [{ value: current }],
  })

  function pick(record: BusinessRecord, menu: DialogMenu) {
    const picked = { record, value: linkTo(record, menu, settings.dataSourceInfo) }
    if (multiple) selection.toggle(picked)
    else selection.selected.value = [picked]
  }

  return {
    multiple,
    picked: computed(() => selection.selected.value),
    has: ({ id }: BusinessRecord) => selection.has({ value: { businessId: id } }),
    isLocked: ({ id }: BusinessRecord) => locked.has(id),
    pick,
    clear: selection.clear,
  }
}

export type PickerChoice = ReturnType<typeof usePickerChoice>
