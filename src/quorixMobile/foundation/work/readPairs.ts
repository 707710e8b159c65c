import { isRecord, readJsonList } from '@/common/json'
import { asText } from '@/common/text/asText'

/** A field of a form: its label (`key`) and its display text. The text may contain HTML. */
export interface FormPair {
  key: string
  value: string
}

/**
 * Reads the form fields of a comment, report or similar entry from its `formDataJson`. Returns an empty list
 * if the text is not valid JSON.
 */
export const readPairs = (formDataJson: unknown): FormPair[] =>
  (readJsonList(formDataJson) ?? [])
    .filter(isRecord)
    .map(({ key, value }) => ({ key: asText(key), value: asText(value) }))
