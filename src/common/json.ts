export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** What a JSON text holds; nothing for an empty or unreadable one. A value that is no text passes as it is. */
export function readJson(text: unknown): unknown {
  if (typeof text !== 'string') return text
  try {
    return JSON.parse(text)
  } catch {
    return undefined
  }
}

/** The record in a JSON text; nothing when it holds anything else. Its fields are taken on trust. */
export function readJsonRecord<T extends object = Record<string, unknown>>(text: unknown): T | undefined {
  const value = readJson(text)
  return isRecord(value) ? (value as T) : undefined
}

/** The list in a JSON text; nothing when it holds anything else. Its entries are taken on trust. */
export function readJsonList<T = unknown>(text: unknown): T[] | undefined {
  const value = readJson(text)
  return Array.isArray(value) ? (value as T[]) : undefined
}

/**
 * Under this key a record notes the names of its unset fields. Copies take it along, and no text and no loop shows it:
 * so a record that is sent back goes back as it came.
 */
const UNSET = Symbol('unset fields')

const unsetIn = (record: object) => (record as { [UNSET]?: string[] })[UNSET] ?? []

/**
 * Services, the shell and designers write null for a field that is unset. Here it is absent, as our types and defaults
 * have it. An entry of a list keeps its place, and what stands under the name `values` is left as it is.
 */
export function withoutUnset<T>(value: T, values?: string): T {
  if (Array.isArray(value)) return value.map((entry) => withoutUnset<unknown>(entry, values)) as T
  if (!isRecord(value)) return value
  const fields = Object.entries(value)
  const unset = [...unsetIn(value), ...fields.filter(([, field]) => field === null).map(([name]) => name)]
  const set = fields
    .filter(([, field]) => field !== null)
    .map(([name, field]) => [name, name === values ? field : withoutUnset(field, values)])
  return Object.assign(Object.fromEntries(set), unset.length && { [UNSET]: unset }) as T
}

/** For `JSON.stringify`: null again for each field that has not been set since. */
export function unsetAsNull(_key: string, value: unknown): unknown {
  const unset = isRecord(value) ? unsetIn(value) : []
  return unset.length ? Object.assign(Object.fromEntries(unset.map((name) => [name, null])), value) : value
}

/** A copy with null in the place of each field that has not been set since. */
export const nullWhereUnset = <T>(value: T): T => readJson(JSON.stringify(value, unsetAsNull)) as T
