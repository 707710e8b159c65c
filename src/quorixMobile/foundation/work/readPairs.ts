import { isRecord, readJsonList } from '@/common/json'

/** A field of an entry's form: its label, and its display value, which may hold markup. */
export interface FormPair {
  key: string
  value: string
}

function asText(value: unknown): string {
  if (Array.isArray(value)) return value.map(asText).join(',')
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : ''
}

/** The pairs in an entry's `formDataJson`. An unreadable text has none. */
export const readPairs = (formDataJson: unknown): FormPair[] =>
  (readJsonList(formDataJson) ?? [])
    .filter(isRecord)
    .map(({ key, value }) => ({ key: asText(key), value: asText(value) }))
