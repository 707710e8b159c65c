import { isRecord } from '../json'

/**
 * Returns a stored value as text. The entries of a list are joined by commas. For a list of objects, such as the
 * rows of a table, returns their number, such as "3项". Null, undefined and objects give an empty text.
 */
export function asText(value: unknown): string {
  if (Array.isArray(value)) return value.some(isRecord) ? `${value.length}项` : value.map(asText).join(',')
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''
}
