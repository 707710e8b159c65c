import { readJsonList } from '@/common/json'
import type { FormError } from './types'

/** The failures in what `getData` rejected with; none when it rejected with something else. */
export const readFormErrors = (rejection: unknown): FormError[] => readJsonList<FormError>(rejection) ?? []
