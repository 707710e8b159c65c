// All that is chosen in a condition bar, by key. It is sent as it is. Every change gives a new map.
import type { Moment } from '@/common/time/moment'
import { isSet } from '../../shared/box/boxStyles'
import type { ConditionItem, DateSelectType, QuickEntry, TopButton } from './conditionOptions'

export type ConditionMap = Readonly<Record<string, unknown>>
export type RangeEnd = 'startValue' | 'endValue'

/** What is stored, and what is shown. */
const DATE_FORMATS: Record<DateSelectType, [string, string]> = {
  'year-month': ['YYYY/MM/[01 00:00:00]', 'YYYY/MM'],
  date: ['YYYY/MM/DD [00:00:00]', 'YYYY/MM/DD'],
  datetime: ['YYYY/MM/DD HH:mm[:00]', 'YYYY/MM/DD HH:mm'],
}

export const valueIn = (map: ConditionMap, key?: string) => (key ? map[key] : undefined)

export function textIn(map: ConditionMap, key?: string): string {
  const value = valueIn(map, key)
  return typeof value === 'string' ? value : ''
}

export function listIn(map: ConditionMap, key?: string): unknown[] {
  const value = valueIn(map, key)
  return Array.isArray(value) ? value : []
}

/** The key of a date's display text. */
export const shownKey = (key?: string) => key && `${key}show`

export const withValue = (map: ConditionMap, key: string | undefined, value: unknown): ConditionMap =>
  key ? { ...map, [key]: value } : map

const withDateTexts = (map: ConditionMap, key: string | undefined, stored: string, shown: string) =>
  withValue(withValue(map, key, stored), shownKey(key), shown)

function withoutItem(map: ConditionMap, { selectType, value, startValue, endValue }: ConditionItem) {
  if (selectType === 'date') return withDateTexts(withDateTexts(map, startValue, '', ''), endValue, '', '')
  return withValue(map, value, selectType === 'checkbox' ? [] : '')
}

/** Empties these items, and no others. */
export const emptied = (map: ConditionMap, items: ConditionItem[]) => items.reduce(withoutItem, map)

/** Gives an empty value to each of these items that has none. */
export const prepared = (map: ConditionMap, items: ConditionItem[]) => ({ ...emptied({}, items), ...map })

const toggled = (values: unknown[], value: unknown) =>
  values.includes(value) ? values.filter((one) => one !== value) : [...values, value]

export const isTicked = (map: ConditionMap, item: ConditionItem, value: unknown) =>
  item.selectType === 'checkbox'
    ? listIn(map, item.value).includes(value)
    : valueIn(map, item.value) === value

export function withChip(map: ConditionMap, item: ConditionItem, value: unknown): ConditionMap {
  if (item.selectType === 'checkbox')
    return withValue(map, item.value, toggled(listIn(map, item.value), value))
  return withValue(map, item.value, isTicked(map, item, value) ? '' : value)
}

export function withQuickChip(map: ConditionMap, entry: QuickEntry, value: unknown): ConditionMap {
  const chosen = toggled(listIn(map, entry.value), value)
  return withValue(
    map,
    entry.value,
    entry.conditionType === '1' ? chosen.filter((one) => one === value) : chosen,
  )
}

/** A start after the end clears the end. */
export function withDate(
  map: ConditionMap,
  item: ConditionItem,
  end: RangeEnd,
  chosen: { at: Moment; type: DateSelectType },
): ConditionMap {
  const [stored, shown] = DATE_FORMATS[chosen.type]
  const next = withDateTexts(map, item[end], chosen.at.format(stored), chosen.at.format(shown))
  // These texts sort as their dates do.
  const isPastEnd = end === 'startValue' && textIn(next, item.startValue) > textIn(next, item.endValue)
  return isPastEnd ? withDateTexts(next, item.endValue, '', '') : next
}

function countOfItem(map: ConditionMap, { selectType, value, startValue, endValue }: ConditionItem): number {
  if (selectType === 'checkbox') return listIn(map, value).length
  const keys = selectType === 'date' ? [startValue, endValue] : [value]
  return Number(keys.some((key) => isSet(valueIn(map, key))))
}

/** How many things are chosen under a top button. */
export function selectionCount(map: ConditionMap, button: TopButton): number {
  if (button.conditionType !== '2') return Number(isSet(valueIn(map, button.value)))
  return (button.list ?? []).reduce((sum, item) => sum + countOfItem(map, item), 0)
}
