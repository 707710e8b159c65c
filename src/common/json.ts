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
 * The same data without its unset fields, which a service sends as null. Defaults and optional types catch only what
 * is absent. For data that is read, not for what has to go back as it came. An entry of a list keeps its place.
 */
export function withoutUnset<T>(value: T): T {
  if (Array.isArray(value)) return value.map(withoutUnset) as T
  if (!isRecord(value)) return value
  const set = Object.entries(value).filter(([, member]) => member !== null)
  return Object.fromEntries(set.map(([name, member]) => [name, withoutUnset(member)])) as T
}
