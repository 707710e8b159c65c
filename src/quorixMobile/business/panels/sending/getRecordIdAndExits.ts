import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'

export interface PanelExits {
  goBack?: () => void
  /** The panel calls this function after the server has accepted the request. It must close the panel. */
  saveCallback?: () => void
}

/**
 * The properties of a form about a record, such as a reminder. They are set by the route or the button that
 * opens the form.
 */
export interface RecordFormProps extends PanelExits {
  instantRoute?: string
  businessId?: string
}

/**
 * Some forms about a record can also be opened by a button that an administrator has configured. This button
 * passes the record in `objectParam`.
 */
export interface EmbeddedFormProps extends RecordFormProps {
  objectParam?: { instantRoute?: string; businessId?: string; menuId?: string }
  onClose?: () => void
  onRefresh?: () => void
}

/**
 * Returns the record of a form, and the functions that close the form. The form may be in a panel, on its own
 * page, or opened by a button that an administrator has configured.
 */
export function getRecordIdAndExits(props: EmbeddedFormProps) {
  function finish() {
    if (props.saveCallback) return props.saveCallback()
    props.onRefresh?.()
    props.onClose?.()
  }

  return {
    route: props.instantRoute || props.objectParam?.instantRoute || ANY_ROUTE,
    businessId: props.businessId || props.objectParam?.businessId || '',
    leave: () => (props.goBack ?? props.onClose)?.(),
    finish,
  }
}
