import type { RecordFormProps } from '../sending/hostProps'

export interface LogDetailProps extends RecordFormProps {
  /** The `shareId` or the `publishId` of the entry. */
  id?: string
}

export interface LogListProps {
  businessId: string
  instantRoute?: string
  /** Only needed for the share form, to which the list passes it on. */
  menuId?: string
  goBack: () => void
}
