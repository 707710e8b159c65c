import { computed, ref } from 'vue'
import { textOf } from '../storedValue'

/** The text of a box that stores a number: as typed ("1.", "-"), for as long as that stands for the stored value. */
export function useNumericText<Value>(
  stored: () => unknown,
  read: (typed: string) => Value,
  store: (value: Value) => void,
) {
  const draft = ref<string>()
  const text = computed({
    get() {
      const held = textOf(stored())
      return draft.value !== undefined && textOf(read(draft.value)) === held ? draft.value : held
    },
    set(typed: string) {
      draft.value = typed
      store(read(typed))
    },
  })
  return { text, forgetDraft: () => void (draft.value = undefined) }
}
