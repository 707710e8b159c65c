import { shallowRef } from 'vue'
import { toggled } from '../../../shared/storedItems'

/** The choice in a dialog. In single choice a click on the chosen item keeps it. */
export function useListChoice<Item>(start: Item[], key: keyof Item, isSingle: boolean | undefined) {
  const chosen = shallowRef(start)
  return {
    chosen,
    has: (item: Item) => chosen.value.some((other) => other[key] === item[key]),
    choose: (item: Item) => void (chosen.value = isSingle ? [item] : toggled(chosen.value, item, key, false)),
  }
}
