import { computed, ref } from 'vue'
import { textOf } from '../storedValue'

/**
 * The text of an input field that stores a number. The text stays as the user has typed it, even if it is
 * incomplete ("1." or "-"). If a script or a response changes the number, the text shows the new number. Call
 * `forgetDraft` to show the stored number again.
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
