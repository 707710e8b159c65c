import { useRecordOpener } from '@/quorixMobile/foundation/records/useRecordOpener'
import type { Form } from '../runtime/formTypes'

/**
 * Returns the handler for the event `handleDataSourceOpen` of a form. It opens the linked record
 * above the form. If the user renames the linked record there, the form shows the new name.
 */
export function useLinkedRecordOpener(form: () => Form | null | undefined) {
  const openRecord = useRecordOpener()
  return (menuId: string, businessId: string, route: string, model = ''): void =>
    openRecord(
      businessId,
      menuId,
      (saved) => form()?.updateBusinessDataSource(model, saved),
      undefined,
      route,
    )
}
