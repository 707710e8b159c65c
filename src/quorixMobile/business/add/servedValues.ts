import { readJsonRecord } from '@/common/json'
import type { FieldValues } from '@/quorixMobile/foundation/types/record'

/**
 * The field values in an answer that holds them as JSON text; none for an empty one.
 * Throws on an unreadable one: a form that went on without them would save a record that lacks them.
 */
export function servedValues({ data }: { data?: string | null }): FieldValues {
  const values = data ? readJsonRecord(data) : {}
  if (!values) throw new Error('The values for the form are no JSON object.')
  return values
}
