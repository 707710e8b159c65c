import type { RecordFormProps } from '../sending/hostProps'

export interface LogDetailProps extends RecordFormProps {
  /** A `shareId` or a `publishId`. */
  id?: string
}

export interface LogListProps {
  businessId: string
  instantRoute?: string
  /** Only handed on to the share form. */
  menuId?: string
  goBack: () => void
}
