import { readJsonList } from '@/common/json'
import type { FormError } from './types'

/**
 * If fields are invalid, `getData` rejects with a list of errors. Returns this list, or an empty list if
 * `getData` has failed for another reason.
 */
export const readFormErrors = (rejection: unknown): FormError[] => readJsonList<FormError>(rejection) ?? []
