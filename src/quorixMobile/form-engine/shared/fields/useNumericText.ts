import { computed, ref } from 'vue'
import { textOf } from '../storedValue'

/**
 * The text of an input field that stores a number. While the user is typing, the text stays as typed, even if
 * it is incomplete ("1." or "-"). The text shows the stored number again when something other than typing
 * changes the number, or when `forgetDraft` is called.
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
