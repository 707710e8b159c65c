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
