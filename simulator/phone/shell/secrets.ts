import { isRecord, readJson } from '@/common/json'

const HIDDEN = '•••'
const SECRET_NAME = /token$|password|pwd|secret|authorization|validateCode$|^code$/i

function textWithoutSecrets(text: string): unknown {
  // Records travel inside records as JSON text, and inside addresses as encoded JSON text.
  const parsed = readJson(text)
  if (typeof parsed === 'object' && parsed) return withoutSecrets(parsed)
  return text
    .replace(/([?&])([^=&?#]+)=([^&#]*)/g, (pair, mark: string, name: string, value: string) =>
      SECRET_NAME.test(name) || /token|password|pwd/i.test(value) ? `${mark}${name}=${HIDDEN}` : pair,
    )
    .replace(/Bearer( |\+|%20|%2520)[\w.-]+/g, HIDDEN)
}

/** A copy that may be shown: no token, password or verification code, by its name or by its look. */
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

/** The registry takes verification codes as path segments. */
export const pathWithoutSecrets = (path: string) =>
  path.startsWith('/registry/') ? path.replace(/\/\d{4,6}(?=\/|$)/g, `/${HIDDEN}`) : path
