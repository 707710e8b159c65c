import { ref, shallowRef } from 'vue'
import { Unavailable } from '@/common/http/failure'
import { toastFailure } from '@/common/ui/toast'
import { trustDefinition } from '@/quorixMobile/designers-code/scripts'
import { SYSTEM_ERROR } from '@/quorixMobile/foundation/http/policy'
import type { BusinessSaveResult, FormInput } from '@/quorixMobile/foundation/types/record'
import { readFormErrors } from '../core/errors'
import { readDefinition } from '../core/readDefinition'
import type { FormDefinition } from '../core/types'
import type { Form } from '../runtime/types'

export const NO_FORM = '没有可用的表单，请联系管理员'

/**
 * Returns the definition of a form that a gateway has served. It is marked as trusted, so it may run its
 * scripts. Returns undefined if the definition is empty or cannot be read.
 */
export function servedDefinition(meta?: { formStructureStr?: string } | null): FormDefinition | undefined {
  const definition = readDefinition(meta?.formStructureStr)
  return definition && Object.keys(definition).length ? trustDefinition(definition) : undefined
}

/**
 * Like `servedDefinition`, for a page that is useless without its form. If there is no form, it throws
 * `Unavailable`, so that the page shows an error without a retry button.
 */
export function neededDefinition(meta?: { formStructureStr?: string } | null): FormDefinition {
  const definition = servedDefinition(meta)
  if (!definition) throw new Unavailable(NO_FORM)
  return definition
}

/** Returns the values and display texts of the form, for a save. Rejects if the form is invalid. */
export async function readInput(form: Form): Promise<FormInput> {
  form.commitTyped()
  return { businessData: await form.getData(), showData: form.getShowData() }
}

/**
 * Shows the first error of an invalid form as a toast, and scrolls to its field. `rejection` is the error
 * with which `readInput` has rejected.
 */
export function showFirstError(form: Form, rejection: unknown): undefined {
  const [first] = readFormErrors(rejection)
  if (first) void form.scrollToField(first.model)
  else console.error(rejection)
  toastFailure(first ? first.field + first.message : SYSTEM_ERROR)
}

/**
 * Like `readInput`. But if the form is invalid, it resolves with undefined, and the user is shown the first
 * error.
 */
export const readValidInput = (form: Form) =>
  readInput(form).catch((rejection: unknown) => showFirstError(form, rejection))

/** Returns true if the server has saved the record. Otherwise it shows the user the reason. */
export function wasSaved(answer?: BusinessSaveResult | null): answer is BusinessSaveResult {
  if (!answer?.success) toastFailure(answer?.errorMessage || SYSTEM_ERROR)
  return Boolean(answer?.success)
}

/**
 * For a page or component with a form: reads the values, shows the first error if they are invalid, and
 * starts the form again. Bind `form` as the `ref` and `key` as the `key` of the form component.
 */
export function useFormSession() {
  const form = shallowRef<Form | null>()
  const key = ref(0)

  return {
    form,
    key,
    /**
     * Creates the form component again with the present `value`. This is necessary because a form reads its
     * `value` only once.
     */
    restart: () => void key.value++,
    /** Like `readValidInput`. Also resolves with undefined if no form is rendered. */
    read: async () => (form.value ? readValidInput(form.value) : undefined),
  }
}
