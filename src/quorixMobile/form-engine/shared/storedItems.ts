import { isRecord } from '@/common/json'

/** The records of a stored list, untouched; anything else that stands there counts as nothing. */
export const itemsOf = <Item>(stored: unknown) =>
  (Array.isArray(stored) ? stored.filter(isRecord) : []) as Item[]

/** The list after a tap on an item: without it if it was there, else with it, at the end or alone. */
export function toggled<Item>(items: Item[], item: Item, key: keyof Item, isSingle: boolean): Item[] {
  const others = items.filter((other) => other[key] !== item[key])
  const kept = isSingle ? [] : others
  return others.length < items.length ? kept : [...kept, item]
}
