import { computed, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'

export interface SelectionOptions<Item> {
  keyOf: (item: Item) => unknown
  /** False: choosing an item replaces the chosen one. */
  multiple?: MaybeRefOrGetter<boolean>
  initial?: Item[]
}

/** Chosen items in the order of choosing. They are known by key, so ticks survive a reload of their list. */
export function useSelection<Item>({ keyOf, multiple = true, initial = [] }: SelectionOptions<Item>) {
  const selected = shallowRef(initial)
  const keys = computed(() => new Set(selected.value.map(keyOf)))
  const has = (item: Item) => keys.value.has(keyOf(item))

  function add(item: Item) {
    if (!has(item)) selected.value = toValue(multiple) ? [...selected.value, item] : [item]
  }

  function remove(item: Item) {
    selected.value = selected.value.filter((other) => keyOf(other) !== keyOf(item))
  }

  const toggle = (item: Item) => (has(item) ? remove(item) : add(item))
  const clear = () => void (selected.value = [])

  return { selected, has, add, remove, toggle, clear }
}
