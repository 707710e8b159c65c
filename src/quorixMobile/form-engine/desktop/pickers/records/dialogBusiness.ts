import { toast } from '@/common/ui/toast'
import type { BusinessRecord } from '@/quorixMobile/foundation/types/record'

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
  handleSaveAfter?: (record?: BusinessRecord) => void
  /** A record was saved from the form; `changed` says whether it may have another name now. */
  needRefreshList?: (changed: boolean, record?: BusinessRecord) => void
}

export interface DialogBusiness {
  /** Opens a record's form in a window, and gives the window's id, which `$layer.close` takes. */
  openForm(opener: unknown, form: { propsData: RecordFormProps; listeners?: RecordFormListeners }): string
}

/** Opens records from the desktop form and its pickers. */
export const $dialogBusiness: DialogBusiness = {
  openForm() {
    toast('暂不支持该功能！')
    return ''
  },
}
