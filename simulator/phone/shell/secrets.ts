import { isRecord, readJson } from '@/common/json'

const HIDDEN = '•••'
const SECRET_NAME = /token$|password|pwd|secret|authorization|validateCode$|^code$/i

function textWithoutSecrets(text: string): unknown {
  // Secrets can be in JSON, or in the parameters of an address. If a parameter contains encoded JSON with a
  // word like "token", the whole parameter is hidden.
  const parsed = readJson(text)
  if (typeof parsed === 'object' && parsed) return withoutSecrets(parsed)
  return text
    .replace(/([?&])([^=&?#]+)=([^&#]*)/g, (pair, mark: string, name: string, value: string) =>
      SECRET_NAME.test(name) || /token|password|pwd/i.test(value) ? `${mark}${name}=${HIDDEN}` : pair,
    )
    .replace(/Bearer( |\+|%20|%2520)[\w.-]+/g, HIDDEN)
}

/**
 * Returns a copy that may be displayed, with all tokens, passwords and verification codes hidden. They are
 * recognised by their name or by their format.
 */
export function withoutSecrets(value: unknown): unknown {
  if (typeof value === 'string') return textWithoutSecrets(value)
  if (Array.isArray(value)) return value.map(withoutSecrets)
  if (!isRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name,
      SECRET_NAME.test(name) ? HIDDEN : withoutSecrets(inner),
    ]),
  )
}

/**
 * Hides verification codes in the path of a request. In requests to the registry, they can be a part of the
 * path.
 */
export const pathWithoutCodes = (path: string): string =>
  path.startsWith('/registry/') ? path.replace(/\/\d{4,6}(?=\/|$)/g, `/${HIDDEN}`) : path
