export interface PanelExits {
  goBack?: () => void
  /** Called after the server has accepted the request. The caller then closes the panel. */
  saveCallback?: () => void
}

/**
 * The properties of a form about a record, such as a reminder, if a route or a button of the record opens the
 * form.
 */
export interface RecordFormProps extends PanelExits {
  instantRoute?: string
  businessId?: string
}

/**
 * The properties of a form about a record that may also be opened by a button that an administrator has
 * configured. That button passes the record in `objectParam`.
 */
export interface EmbeddedFormProps extends RecordFormProps {
  objectParam?: { instantRoute?: string; businessId?: string; menuId?: string }
  onClose?: () => void
  onRefresh?: () => void
}
