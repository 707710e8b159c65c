import type { RecordFormProps } from '../sending/hostProps'

export interface LogDetailProps extends RecordFormProps {
  /** The `shareId` or the `publishId` of the entry. */
  id?: string
}

export interface LogListProps {
  businessId: string
  instantRoute?: string
  /** The list itself does not use this id. It only passes it on to the share form. */
  menuId?: string
  goBack: () => void
}
