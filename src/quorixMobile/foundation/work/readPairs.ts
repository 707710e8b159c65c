import { isRecord, readJsonList } from '@/common/json'
import { asText } from '@/common/text/asText'
import { rangeAsText } from '../records/recordFields'

/** A field of a form: its label (`key`) and its display text. The text may contain HTML. */
export interface FormPair {
  key: string
  value: string
}

/** Returns the text of a field. If the field contains files as a JSON text, returns their names. */
function displayText({ type, value }: Record<string, unknown>) {
  const files = type === 'file' ? readJsonList(value) : undefined
  if (!files) return asText(rangeAsText(value))
  return files
    .filter(isRecord)
    .map(({ name }) => asText(name))
    .join('、')
}

/**
 * Reads the form fields of a comment, report or similar entry from its `formDataJson`. Returns an empty list
 * if the text is not valid JSON.
 */
export const readPairs = (formDataJson: unknown): FormPair[] =>
  (readJsonList(formDataJson) ?? [])
    .filter(isRecord)
    .map((field) => ({ key: asText(field.key), value: displayText(field) }))
