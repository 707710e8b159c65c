import { readJsonRecord, withoutNullFields } from '@/common/json'
import type { FormDefinition } from './types'

/**
 * Parses a form definition as the server has stored it. Settings that are null are removed. Returns undefined
 * if the text is empty or invalid.
 */
export const readDefinition = (text: unknown): FormDefinition | undefined =>
  withoutNullFields(readJsonRecord<FormDefinition>(text))
