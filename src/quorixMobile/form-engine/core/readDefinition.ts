import { readJsonRecord, withoutUnset } from '@/common/json'
import type { FormDefinition } from './types'

/** The form in a stored text, without the settings that are null; nothing when it is empty or unreadable. */
export const readDefinition = (text: unknown): FormDefinition | undefined =>
  withoutUnset(readJsonRecord<FormDefinition>(text))
