import { computed, ref } from 'vue'
import { textOf } from '../storedValue'

/**
 * Returns the text of an input field that stores a number. The text stays as the user has typed it (such as
 * "1." or "-"), until the stored number is changed by something else, or `forgetDraft` is called.
 */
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
