import { alreadyShown } from '@/common/http/failure'
import { $layer } from '@/quorixMobile/desktop-kit/layers'
import { getBusinessById } from '@/quorixMobile/foundation/api/businessApi'
import {
  ANY_ROUTE,
  type BusinessRecord,
  type BusinessSaveResult,
} from '@/quorixMobile/foundation/types/record'
import RecordFormWindow from './RecordFormWindow.vue'

/** Which record form a window shows, and how. */
export interface RecordFormProps {
  /** "newadd": a new record. "add": edits the record `currentId`. "query": shows it. */
  queryType: 'newadd' | 'add' | 'query'
  currentId?: string
  instantRoute?: string
  menuId?: string
  showTitle?: boolean
}

export interface RecordFormListeners {
  /** A new record was saved. */
  handleSaveAfter?: () => void
  /** A record was saved from the form; `changed` says whether it may have another name now. */
  needRefreshList?: (changed: boolean, record?: BusinessRecord) => void
}

export interface DialogBusiness {
  /** Opens a record's form in a window, and gives the window's id, which `$layer.close` takes. */
  openForm(opener: unknown, form: { propsData: RecordFormProps; listeners?: RecordFormListeners }): string
}

/** These forms are built for phones. */
const PHONE_WIDTH = 420

/** The answer to a save may lack the record's name. */
const withName = async (route: string, saved: BusinessSaveResult | BusinessRecord) =>
  saved.keywordValue ? (saved as BusinessRecord) : (await getBusinessById(route, saved.id)).data

/** Opens records from the desktop form and its pickers. */
export const $dialogBusiness: DialogBusiness = {
  openForm(_, { propsData, listeners = {} }) {
    const { queryType, currentId: businessId, menuId, instantRoute = ANY_ROUTE } = propsData
    const id = $layer.getId()
    const cancel = () => $layer.close(id)

    async function tellOfChange(saved: BusinessSaveResult | BusinessRecord) {
      const record = await withName(instantRoute, saved).catch(alreadyShown)
      listeners.needRefreshList?.(true, record ?? undefined)
    }

    const isNew = queryType === 'newadd'
    const settings = isNew
      ? { menuId, endsAtSave: true, handleFormSaveAfter: () => listeners.handleSaveAfter?.(), cancel }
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
