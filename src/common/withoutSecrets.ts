import { readJson } from './json'

const SECRET = /(token|password|passwd|pwd|secret|authorization)$/i

/**
 * A JSON text out of an address without tokens, passwords and the like, at any depth and in the texts inside it.
 * Any other value passes as it is.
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
    // Nested so deeply that nobody can look through it.
    return ''
  }
}
