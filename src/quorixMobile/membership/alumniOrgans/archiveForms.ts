// Opens the forms and details of the records in the alumni archive.
import { $wqpop } from '@/quorixMobile/foundation/popup/popupService'
import { ANY_ROUTE, type ChildRecordRow } from '@/quorixMobile/foundation/types/record'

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
  /** If true, the record opens in a form, where the user can edit it. Otherwise, its details are displayed. */
  opensForm?: boolean
  /** Called after the user has saved the record. */
  onSaved: (newTitle?: string) => void
}

export const openRecord = ({ opensForm, onSaved, ...record }: OpenedRecord): void => {
  $wqpop.show({
    component: 'ApplicationDetail',
    props: {
      ...record,
      formType: opensForm ? 'add' : undefined,
      instantRoute: ANY_ROUTE,
      handleFormSaveAfter: ({ keywordValue }) => onSaved(keywordValue),
    },
  })
}
