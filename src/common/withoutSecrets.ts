import { readJson } from './json'

const SECRET = /(token|password|passwd|pwd|secret|authorization)$/i

/**
 * Removes tokens, passwords and similar fields from a JSON text that comes from an address. Nested records
 * and JSON texts inside the text are searched, too. Any other value is returned unchanged.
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
