/** A stored value as text: a list is joined by commas, and what is no plain value is empty. */
export function asText(value: unknown): string {
  if (Array.isArray(value)) return value.map(asText).join(',')
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''
}
