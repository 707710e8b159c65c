/** Returns whether a value is an object with fields. False for null and for lists. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Parses a JSON text. Returns undefined if the text is empty or invalid. A value that is not a text is
 * returned unchanged.
 */
export function readJson(textOrValue: unknown): unknown {
  if (typeof textOrValue !== 'string') return textOrValue
  try {
    return JSON.parse(textOrValue)
  } catch {
    return undefined
  }
}

/**
 * Parses the JSON text of an object. Returns undefined if the text contains anything else. The fields are not
 * checked.
 */
export function readJsonRecord<T extends object = Record<string, unknown>>(
  textOrRecord: unknown,
): T | undefined {
  const value = readJson(textOrRecord)
  return isRecord(value) ? (value as T) : undefined
}

/**
 * Parses the JSON text of a list. Returns undefined if the text contains anything else. The entries are not
 * checked.
 */
export function readJsonList<T = unknown>(textOrList: unknown): T[] | undefined {
  const value = readJson(textOrList)
  return Array.isArray(value) ? (value as T[]) : undefined
}

/**
 * The key under which `withoutNullFields` stores the names of the fields that it has removed from a record.
 * With these names, the fields can be sent as null again.
 * The key is a symbol. So it is copied with the record, but does not appear in JSON texts or in loops over
 * the fields.
 */
const UNSET = Symbol('unset fields')

const unsetIn = (record: object) => (record as { [UNSET]?: string[] })[UNSET] ?? []

/**
 * Removes all fields that are null, also in nested objects. Services, the native app and administrators write
 * null for an unset field, but our types and default values expect that the field is missing.
 * Null entries of a list stay, so that the other entries keep their positions. The content of the field
 * `untouchedField` is not changed. To get the null fields back, use `withNullFieldsRestored`.
 */
export function withoutNullFields<T>(value: T, untouchedField?: string): T {
  if (Array.isArray(value))
    return value.map((entry) => withoutNullFields<unknown>(entry, untouchedField)) as T
  if (!isRecord(value)) return value
  const fields = Object.entries(value)
  const unset = [...unsetIn(value), ...fields.filter(([, field]) => field === null).map(([name]) => name)]
  const set = fields
    .filter(([, field]) => field !== null)
    .map(([name, field]) => [
      name,
      name === untouchedField ? field : withoutNullFields(field, untouchedField),
    ])
  return Object.assign(Object.fromEntries(set), unset.length && { [UNSET]: unset }) as T
}

/**
 * A replacer for `JSON.stringify`. Writes null for each field that `withoutNullFields` has removed, unless
 * the field was set meanwhile. A field that was set to undefined is left out, as in every JSON text.
 */
export function nullRestoringReplacer(_key: string, value: unknown): unknown {
  const unset = isRecord(value) ? unsetIn(value) : []
  return unset.length ? Object.assign(Object.fromEntries(unset.map((name) => [name, null])), value) : value
}

/**
 * Returns a copy in which the fields that `withoutNullFields` has removed are null again, unless they were set
 * meanwhile.
 */
export const withNullFieldsRestored = <T>(value: T): T =>
  readJson(JSON.stringify(value, nullRestoringReplacer)) as T
