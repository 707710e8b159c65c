/**
 * Returns a stored value as text. The entries of a list are joined by commas. Null, undefined and objects
 * give an empty text.
 */
export function asText(value: unknown): string {
  if (Array.isArray(value)) return value.map(asText).join(',')
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''
}
