import { computed, type Ref } from 'vue'
import { useForm } from '../../runtime/inject'
import type { ChosenPhrase, EvaluateValue } from './evaluation'

/** The pieces of an evaluation, each of which reports the whole value. */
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
      // The form notes `more` inside the value, so there has to be one.
      if (!hasRecord()) value.value = { ...value.value }
      form?.displayOrHide(bindColKey)
    },
  }
}
