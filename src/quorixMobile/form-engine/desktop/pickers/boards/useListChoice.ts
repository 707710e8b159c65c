import { shallowRef } from 'vue'
import { toggled } from '../../../shared/storedItems'

/**
 * The selected items of a picker. If only one item can be selected, a second click on it has no effect: it
 * stays selected.
 */
export function useListChoice<Item>(start: Item[], key: keyof Item, isSingle: boolean | undefined) {
  const chosen = shallowRef(start)
  return {
    chosen,
    has: (item: Item) => chosen.value.some((other) => other[key] === item[key]),
    choose: (item: Item) => void (chosen.value = isSingle ? [item] : toggled(chosen.value, item, key, false)),
  }
}
