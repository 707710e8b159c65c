import { readJson } from './json'

const SECRET = /(token|password|passwd|pwd|secret|authorization)$/i

/**
 * Removes tokens, passwords and similar fields from a JSON text, also from nested records and from JSON texts
 * inside the text. A value that is not a JSON text is returned unchanged.
 */
export function withoutSecrets<Text>(text: Text): Text | string {
  if (typeof text !== 'string' || readJson(text) === undefined) return text
  let isClean = true
  function keep(this: unknown, key: string, value: unknown): unknown {
    const kept = SECRET.test(key) ? undefined : withoutSecrets(value)
    isClean &&= kept === value
    return kept
  }
  try {
    const value: unknown = JSON.parse(text, keep)
    return isClean ? text : JSON.stringify(value)
  } catch {
    // The text is nested too deeply to be searched, so it is not used at all.
    return ''
  }
}
