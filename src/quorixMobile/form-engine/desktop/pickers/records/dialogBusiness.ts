import { logUnlessShown } from '@/common/http/failure'
import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import {
  ANY_ROUTE,
  type BusinessRecord,
  type BusinessSaveResult,
} from '@/quorixMobile/foundation/types/record'
import RecordFormWindow from './RecordFormWindow.vue'

/** The settings of a window with the form of a record. */
export interface RecordFormProps {
  /**
   * "newadd" creates a new record, "add" edits the record `currentId`, and "query" only shows this record.
   */
  queryType: 'newadd' | 'add' | 'query'
  currentId?: string
  instantRoute?: string
  menuId?: string
  showTitle?: boolean
}

export interface RecordFormListeners {
  /** Called after a new record was saved. The window stays open. */
  handleSaveAfter?: (saved: BusinessSaveResult) => void
  /** Called after an existing record was saved. `changed` is true if its name may be different now. */
  needRefreshList?: (changed: boolean, record?: BusinessRecord) => void
}

/** The width of the window in pixels. It is as narrow as a phone, because it contains the mobile form. */
const PHONE_WIDTH = 420

/**
 * Returns the saved record with its name. If the response to the save does not contain the name, the record
 * is loaded.
 */
const withName = async (route: string, saved: BusinessSaveResult | BusinessRecord) =>
  saved.keywordValue ? (saved as BusinessRecord) : (await getBusinessById(route, saved.id)).data

/** Opens the forms of records from the desktop form and its pickers. */
export const $dialogBusiness = {
  /** Opens the form of a record in a window. Returns the window's id, which `$layer.close` needs. */
  openForm(
    _opener: unknown,
    { propsData, listeners = {} }: { propsData: RecordFormProps; listeners?: RecordFormListeners },
  ): string {
    const { queryType, currentId: businessId, menuId, instantRoute = ANY_ROUTE } = propsData
    const id = $layer.getId()
    const cancel = () => $layer.close(id)

    async function tellOfChange(saved: BusinessSaveResult | BusinessRecord) {
      const record = await withName(instantRoute, saved).catch(logUnlessShown)
      listeners.needRefreshList?.(true, record ?? undefined)
    }

    const isNew = queryType === 'newadd'
    const settings = isNew
      ? { menuId, endsAtSave: true, handleFormSaveAfter: listeners.handleSaveAfter, cancel }
      : {
          ...{ businessId, menuId, instantRoute, cancel },
          formType: queryType === 'add' ? 'add' : undefined,
          handleFormSaveAfter: (saved: BusinessSaveResult | BusinessRecord) => void tellOfChange(saved),
        }
    $layer.modal({
      id,
      title: isNew ? '新增' : '详情',
      content: {
        content: RecordFormWindow,
        data: { view: isNew ? 'ApplicationAdd' : 'ApplicationDetail', settings },
      },
      area: [PHONE_WIDTH, '90%'],
      showHeader: false,
      dragHandle: '.title-bar',
    })
    return id
  },
}
