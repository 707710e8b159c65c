import { readJson } from './json'

const SECRET = /(token|password|passwd|pwd|secret|authorization)$/i

/**
 * Removes tokens, passwords and similar fields from a JSON text, also from nested records and from JSON texts
 * inside the text. A value that is not a JSON text is returned unchanged.
 */
export function withoutSecretFields<Text>(json: Text): Text | string {
  if (typeof json !== 'string' || readJson(json) === undefined) return json
  let isClean = true
  function keep(this: unknown, key: string, value: unknown): unknown {
    const kept = SECRET.test(key) ? undefined : withoutSecretFields(value)
    isClean &&= kept === value
    return kept
  }
  try {
    const value: unknown = JSON.parse(json, keep)
    return isClean ? json : JSON.stringify(value)
  } catch {
    // The text is nested too deeply to be searched, so it is not used at all.
    return ''
  }
}
