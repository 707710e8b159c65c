import { computed, type Ref } from 'vue'
import { useForm } from '../../runtime/inject'
import type { ChosenPhrase, EvaluateValue } from './evaluation'

/**
 * Splits an evaluation into two writable refs: the selected phrases and the text. Writing to one of them
 * stores a new evaluation object.
 */
export function useEvaluationParts(value: Ref<EvaluateValue>, hasStoredValue: () => boolean) {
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
      // Stores an empty evaluation if the field has no value yet. The form stores the property `more` inside
      // the value, so the value must be an object.
      if (!hasStoredValue()) value.value = { ...value.value }
      form?.displayOrHide(bindColKey)
    },
  }
}
