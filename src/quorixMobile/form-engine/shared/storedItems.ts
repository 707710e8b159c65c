import { isRecord } from '@/common/json'

/**
 * Returns the objects in a stored list, and leaves out all other entries. Returns an empty list if the value
 * is not a list.
 */
export const itemsOf = <Item>(stored: unknown) =>
  (Array.isArray(stored) ? stored.filter(isRecord) : []) as Item[]

/**
 * Returns the list after a tap on an item. If the list contained the item, it is removed, otherwise it is
 * added. With `isSingle`, all other items are removed.
 */
export function toggled<Item>(items: Item[], item: Item, key: keyof Item, isSingle: boolean): Item[] {
  const others = items.filter((other) => other[key] !== item[key])
  const kept = isSingle ? [] : others
  return others.length < items.length ? kept : [...kept, item]
}
