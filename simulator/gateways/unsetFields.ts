// A real service sends null for a field that has no value. The seeds omit such fields, so they are added to
// each response. The HTTP clients of our pages remove them again, unless a request has set `keepsNull`.
import servedTypes from 'virtual:served-types'
import { isRecord } from '@/common/json'

const types = servedTypes.map(({ required, optional }) => ({
  required,
  optional,
  fields: new Set([...required, ...optional]),
}))

/**
 * The minimum number of fields that an object and a type must have in common. A single common field could be
 * a coincidence.
 */
const LEAST_KNOWN = 2

/**
 * Returns the optional fields that are missing in an object with these field names. First finds the type of
 * the object. All required fields of a type must be in the object. If several types are possible, uses the
 * one with the most fields in common with the object, and among equals the one with the fewest missing
 * fields.
 */
function findUnset(names: string[]): string[] {
  let best = { known: LEAST_KNOWN - 0.5, unset: [] as string[] }
  for (const { required, optional, fields } of types) {
    const known = names.filter((name) => fields.has(name)).length
    if (known < best.known || !required.every((name) => names.includes(name))) continue
    const unset = optional.filter((name) => !names.includes(name))
    if (known > best.known || unset.length < best.unset.length) best = { known, unset }
  }
  return best.unset
}

const unsetByNames = new Map<string, string[]>()

function unsetBeside(names: string[]) {
  const key = names.join()
  const unset = unsetByNames.get(key) ?? findUnset(names)
  unsetByNames.set(key, unset)
  return unset
}

/**
 * Adds null for all missing fields, as a real service does. Texts are not changed. This includes the values
 * of a record, which are sent as JSON text.
 */
export function withNullForMissingFields<Answer>(answer: Answer): Answer {
  if (Array.isArray(answer)) return answer.map(withNullForMissingFields) as Answer
  if (!isRecord(answer)) return answer
  const fields = Object.entries(answer).filter(([, value]) => value !== undefined)
  return {
    ...Object.fromEntries(fields.map(([name, value]) => [name, withNullForMissingFields(value)])),
    ...Object.fromEntries(unsetBeside(fields.map(([name]) => name)).map((name) => [name, null])),
  } as Answer
}
