// Opens the forms and details of the records in the alumni archive.
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import type { ChildRecordRow } from '@/quorixMobile/foundation/types/record'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'

export function addOrganRecord(
  menuId: string,
  parentBusinessId: string | undefined,
  onSaved: () => void,
): void {
  const id = $wqpop.getId()
  function handleFormSaveAfter() {
    $wqpop.close(id)
    onSaved()
  }
  const props = { menuId, parentBusinessId, endsAtSave: true, handleFormSaveAfter }
  $wqpop.show({ component: 'ApplicationAdd', props }, { id })
}

export const addPersonRecord = (
  menuId: string,
  defChildList: ChildRecordRow[],
  onSaved: () => void,
): void => {
  $wqpop.show({ component: 'ApplicationAdd', props: { menuId, defChildList, handleFormSaveAfter: onSaved } })
}

interface OpenedRecord {
  businessId?: string
  menuId?: string
  /**
   * If "add", the record is opened in a form, where the user can edit it. If omitted, its details are
   * displayed.
   */
  formType?: 'add'
}

/** Opens a record. After the user has saved it, `onSaved` gets its new title. */
export const openRecord = (record: OpenedRecord, onSaved: (title?: string) => void): void => {
  $wqpop.show({
    component: 'ApplicationDetail',
    props: {
      ...record,
      instantRoute: ANY_ROUTE,
      handleFormSaveAfter: ({ keywordValue }) => onSaved(keywordValue),
    },
  })
}
