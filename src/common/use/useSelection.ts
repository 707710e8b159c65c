import { shallowReactive, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'

export interface SelectionOptions<Item> {
  keyOf: (item: Item) => unknown
  /** If false, choosing an item replaces the one that was chosen before. */
  multiple?: MaybeRefOrGetter<boolean>
  initial?: Item[]
}

/**
 * The items that the user has chosen, in the order of choosing. They are compared by their keys, so they stay
 * chosen when their list is reloaded.
 */
export function useSelection<Item>({ keyOf, multiple = true, initial = [] }: SelectionOptions<Item>) {
  const selected = shallowRef(initial)
  // Vue tracks each key of this set separately. When an item is chosen, only the rows that have checked its
  // key are rendered again, not the whole list.
  const keys = shallowReactive(new Set<unknown>())
  const has = (item: Item) => keys.has(keyOf(item))

  function followKeys(items: Item[], before: Item[] = []) {
    const current = new Set(items.map(keyOf))
    for (const key of before.map(keyOf)) if (!current.has(key)) keys.delete(key)
    for (const key of current) keys.add(key)
  }
  watch(selected, followKeys, { immediate: true, flush: 'sync' })

  function add(item: Item) {
    if (!has(item)) selected.value = toValue(multiple) ? [...selected.value, item] : [item]
  }

  function remove(item: Item) {
    selected.value = selected.value.filter((other) => keyOf(other) !== keyOf(item))
  }

  const toggle = (item: Item) => (has(item) ? remove(item) : add(item))
  const clear = () => void (selected.value = [])
  const isSingle = () => !toValue(multiple)

  return { selected, has, add, remove, toggle, clear, isSingle }
}
