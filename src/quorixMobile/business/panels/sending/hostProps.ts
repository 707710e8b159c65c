export interface PanelExits {
  goBack?: () => void
  /** After the server has taken what was sent. The host closes the panel. */
  saveCallback?: () => void
}

/** A form about a record, as a button of a record screen or a route opens it. */
export interface RecordFormProps extends PanelExits {
  instantRoute?: string
  businessId?: string
}

/** The same form when a designer's settings name it. */
export interface EmbeddedFormProps extends RecordFormProps {
  objectParam?: { instantRoute?: string; businessId?: string; menuId?: string }
  onClose?: () => void
  onRefresh?: () => void
}
