import { shadowInheritedNames } from '@/common/ownNames'
import type { Validator } from './validator'

type Paths = string | readonly string[]
type InvalidFields = Record<string, { field: string; message: string }[]>

/** Validation functions with callbacks. Scripts of administrators call them on `formRef`. */
export const createValidatingForm = (validator: () => Validator) => ({
  async validate(callback?: (isValid: boolean, invalidFields: InvalidFields) => void) {
    const failures = await validator().validate()
    const paths = failures.map(({ field }) => field.path)
    const invalidFields = shadowInheritedNames<InvalidFields>({}, paths)
    for (const { field, message } of failures)
      (invalidFields[field.path] ??= []).push({ field: field.path, message })
    callback?.(failures.length === 0, invalidFields)
  },
  validateField(paths: Paths, callback?: (message: string) => void) {
    for (const { check } of validator().fields(paths))
      void check.runAll().then(([message = '']) => callback?.(message))
  },
  clearValidate: (paths?: Paths) => validator().clear(paths),
})
