import { computed, ref } from 'vue'
import { textOf } from '../storedValue'

/**
 * The text of an input field that stores a number. Incomplete numbers such as "1." or "-" stay visible while
 * the user is typing. The text is replaced by the stored number if something other than typing changes that
 * number, or if `forgetDraft` is called.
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
