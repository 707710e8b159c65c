import { readJsonRecord } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * Reads field values from a response that contains them as JSON text. If the response is empty, returns no
 * values. If the text is unreadable, throws an error, because the user would otherwise save a record without
 * these values.
 */
export function servedValues({ data }: { data?: string | null }): FieldValues {
  const values = data ? readJsonRecord(data) : {}
  if (!values) throw new Error('The values for the form are no JSON object.')
  return values
}
