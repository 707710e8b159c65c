import { isRecord, readJsonRecord } from '@/common/json'
import type { FormDefinition } from '@/quorixMobile/form-engine/core/types'
import type { ApprovalFormData } from '@/quorixMobile/foundation/types/approval'

const isDefinition = (value: unknown) =>
  isRecord(value) && Array.isArray(value.list) && value.list.every(isRecord)

/**
 * The form of a stored application. Its `structure` is the applicant's own work, and is never to be marked as
 * trusted. Throws on an unreadable text, which must not pass for an empty form.
 */
export function readStoredForm(formData: string | undefined): ApprovalFormData<FormDefinition> {
  const { structure, businessdata, showdata } = readJsonRecord(formData) ?? {}
  if (!isDefinition(structure) || !isRecord(businessdata))
    throw new Error('The stored application is unreadable.')
  return {
    structure: structure as FormDefinition,
    businessdata,
    showdata: isRecord(showdata) ? showdata : {},
  }
}
