import { computed, type Ref } from 'vue'
import { useForm } from '../../runtime/inject'
import type { ChosenPhrase, EvaluateValue } from './evaluation'

/**
 * Returns the two parts of an evaluation, the selected phrases and the text, as writable refs. A change to
 * either of them replaces the whole value.
 */
export function useEvaluation(value: Ref<EvaluateValue>, hasRecord: () => boolean) {
  const form = useForm()

  const comment = computed({
    get: () => value.value.comment,
    set: (phrases: ChosenPhrase[]) => (value.value = { ...value.value, comment: phrases }),
  })
  const content = computed({
    get: () => value.value.content,
    set: (html: string) => (value.value = { ...value.value, content: html }),
  })

  return {
    comment,
    content,
    toggleMore: (bindColKey: string) => {
      // The form stores `more` as a property of the value, so an empty field needs a value first.
      if (!hasRecord()) value.value = { ...value.value }
      form?.displayOrHide(bindColKey)
    },
  }
}
