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
 * The definition that a gateway served as a form's own, and that may therefore run its scripts.
 * Nothing when it is empty or unreadable.
 */
export function servedDefinition(meta?: { formStructureStr?: string } | null): FormDefinition | undefined {
  const definition = readDefinition(meta?.formStructureStr)
  return definition && Object.keys(definition).length ? trustDefinition(definition) : undefined
}

/** The same for a page that is nothing without its form: its load fails for good, and nothing can be saved. */
export function neededDefinition(meta?: { formStructureStr?: string } | null): FormDefinition {
  const definition = servedDefinition(meta)
  if (!definition) throw new Unavailable(NO_FORM)
  return definition
}

/** What the form holds, for a save. Rejects when it is invalid. */
export async function readInput(form: Form): Promise<FormInput> {
  form.commitTyped()
  return { businessData: await form.getData(), showData: form.getShowData() }
}

/** Says the first error of a rejected read and brings its field on screen. */
export function showFirstError(form: Form, rejection: unknown): undefined {
  const [first] = readFormErrors(rejection)
  if (first) void form.scrollToField(first.model)
  else console.error(rejection)
  toastFailure(first ? first.field + first.message : SYSTEM_ERROR)
}

/** What the form holds; nothing when it is invalid, in which case the user has been shown why. */
export const readValidInput = (form: Form) =>
  readInput(form).catch((rejection: unknown) => showFirstError(form, rejection))

/** Whether a save went through. When it did not, the user is told why. */
export function wasSaved(answer?: BusinessSaveResult | null): answer is BusinessSaveResult {
  if (!answer?.success) toastFailure(answer?.errorMessage || SYSTEM_ERROR)
  return Boolean(answer?.success)
}

/** One form on a screen: bind `form` as its reference and `key` as its key. */
export function useFormSession() {
  const form = shallowRef<Form | null>()
  const key = ref(0)

  return {
    form,
    key,
    /** A form reads its stored values once, so starting over means building it anew. */
    restart: () => void key.value++,
    /** As `readValidInput`; nothing as well while no form is drawn. */
    read: async () => (form.value ? readValidInput(form.value) : undefined),
  }
}
