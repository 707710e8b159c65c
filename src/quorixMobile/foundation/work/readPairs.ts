import { isRecord, readJsonList } from '@/common/json'
import { asText } from '@/common/text/asText'

/** A field of an entry's form: its label, and its display value, which may hold markup. */
export interface FormPair {
  key: string
  value: string
}

/** The pairs in an entry's `formDataJson`. An unreadable text has none. */
export const readPairs = (formDataJson: unknown): FormPair[] =>
  (readJsonList(formDataJson) ?? [])
    .filter(isRecord)
    .map(({ key, value }) => ({ key: asText(key), value: asText(value) }))
