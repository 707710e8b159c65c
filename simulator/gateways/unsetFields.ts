// Real services send null for fields without a value. Our sample data do not contain such fields. So this
// file adds them to each response, with the value null. The HTTP clients of our pages then remove all null
// fields, unless a request has set `keepsNull`.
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
 * Guesses the type of an object from the names of its fields. Returns the optional fields of this type that
 * the object does not have.
 * A type is only possible if the object has all its required fields. Of the possible types, this function
 * chooses the one with the most fields in common, and then the one with the fewest missing fields.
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
 * Adds null for all missing fields, as a real service does. Does not change JSON texts, such as the values of
 * a record.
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
