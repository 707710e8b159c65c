import { ref, watch, type Ref } from 'vue'
import { useLatest } from '@/common/use/useLatest'
import { readFormErrors } from '@/quorixMobile/form-engine/core/errors'
import type { Form } from '@/quorixMobile/form-engine/runtime/formTypes'

export const indentedJson = (value: unknown): string => JSON.stringify(value, null, 2)

async function answerOf(form: Form, validates: boolean) {
  try {
    return { values: await form.getData(validates), showData: form.getShowData() }
  } catch (rejection) {
    const errors = readFormErrors(rejection)
    if (!errors.length) throw rejection
    return { errors: errors.map(({ field, message, model }) => ({ label: field, message, model })) }
  }
}

/**
 * Provides the data that the form would return to the page that embeds it, as JSON text. The text is empty
 * while the form is being validated.
 */
export function useFormResult(form: Readonly<Ref<Form | null | undefined>>) {
  const text = ref('')
  const isChecking = ref(false)
  const latest = useLatest()

  async function read(validates: boolean) {
    if (!form.value) return
    const isLatest = latest.start()
    isChecking.value = validates
    const answer = await answerOf(form.value, validates).finally(
      () => isLatest() && (isChecking.value = false),
    )
    if (isLatest()) text.value = indentedJson(answer)
  }

  function forget() {
    latest.cancel()
    isChecking.value = false
    text.value = ''
  }

  /**
   * Updates the text after each change, but does not validate the form. Validation would show errors at all
   * required fields that the user has not filled in yet.
   */
  const follow = () => void (isChecking.value || read(false))
  watch(form, follow)

  return {
    text,
    isChecking,
    forget,
    follow,
    check() {
      forget()
      return read(true)
    },
    refuse(label: string, message: string) {
      forget()
      text.value = indentedJson({ errors: [{ label, message, model: '' }] })
    },
  }
}
