import { isRecord } from '@/common/json'

/**
 * Returns the objects in a stored list. Leaves out entries that are not objects. If the value is not a list,
 * returns an empty list.
 */
export const itemsOf = <Item>(stored: unknown): Item[] =>
  (Array.isArray(stored) ? stored.filter(isRecord) : []) as Item[]

/**
 * Returns the new list after the user has tapped an item. A selected item is removed from the list, any other
 * item is added. If `isSingle` is set, the list never contains more than one item.
 */
export function toggled<Item>(items: Item[], item: Item, key: keyof Item, isSingle: boolean): Item[] {
  const others = items.filter((other) => other[key] !== item[key])
  const kept = isSingle ? [] : others
  return others.length < items.length ? kept : [...kept, item]
}
