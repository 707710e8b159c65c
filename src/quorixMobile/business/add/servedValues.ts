import { readJsonRecord } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * Reads field values from a response that contains them as JSON text. Returns no values if the response is
 * empty. Throws if the text is unreadable. Otherwise the form would be shown without these values, and the
 * saved record would lack them.
 */
export function servedValues({ data }: { data?: string | null }): FieldValues {
  const values = data ? readJsonRecord(data) : {}
  if (!values) throw new Error('The values for the form are no JSON object.')
  return values
}
