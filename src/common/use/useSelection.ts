import { shallowReactive, shallowRef, toValue, watch, type MaybeRefOrGetter } from 'vue'

export interface SelectionOptions<Item> {
  keyOf: (item: Item) => unknown
  /** False: choosing an item replaces the chosen one. */
  multiple?: MaybeRefOrGetter<boolean>
  initial?: Item[]
}

/** Chosen items in the order of choosing. They are known by key, so ticks survive a reload of their list. */
export function useSelection<Item>({ keyOf, multiple = true, initial = [] }: SelectionOptions<Item>) {
  const selected = shallowRef(initial)
  // Vue follows such a set key by key: a tick redraws the rows that asked for that key, and not the whole list.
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
