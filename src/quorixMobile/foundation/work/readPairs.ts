import { isRecord, readJsonList } from '@/common/json'
import { asText } from '@/common/text/asText'

/** A field in the form of an entry: its label, and its display text, which may contain HTML. */
export interface FormPair {
  key: string
  value: string
}

/**
 * Reads the form fields of an entry from its `formDataJson`. Returns an empty list if the text cannot be
 * parsed.
 */
export const readPairs = (formDataJson: unknown): FormPair[] =>
  (readJsonList(formDataJson) ?? [])
    .filter(isRecord)
    .map(({ key, value }) => ({ key: asText(key), value: asText(value) }))
