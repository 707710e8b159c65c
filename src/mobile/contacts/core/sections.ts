// Import this file only in lists that are sorted by name, because it also loads the pinyin dictionary.
import type { LocalUnitCard } from '@/common/contacts/cardStores'
import { firstPinyinCharacter } from '@/common/contacts/firstPinyinCharacter'
import type { UnitSort } from './unitSorts'

/**
 * Groups rows by a key. The groups are in the order in which their keys first occur. Within a group, the rows
 * keep their order.
 */
function groupBy<Row>(rows: Row[], keyOf: (row: Row) => string) {
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const key = keyOf(row)
    const group = groups.get(key)
    if (group) group.push(row)
    else groups.set(key, [row])
  }
  return [...groups]
}

/**
 * Groups rows by the initial letter of their name. The groups are sorted by character code: rows without a
 * name, then digits, then letters.
 */
export const letterSections = <Row>(
  rows: Row[],
  nameOf: (row: Row) => string | undefined,
  owner?: 'person' | 'unit',
): { letter: string; rows: Row[] }[] =>
  groupBy(rows, (row) => firstPinyinCharacter(nameOf(row) ?? '', owner))
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([letter, group]) => ({ letter, rows: group }))

const fieldOf = { userCategory: 'city', enterpriseCategory: 'enterpriseCategoryName' } as const

export function unitSections(units: LocalUnitCard[], sort: UnitSort) {
  if (sort === 'word') return letterSections(units, (unit) => unit.enterpriseName, 'unit')
  return groupBy(units, (unit) => unit[fieldOf[sort]] ?? '').map(([key, rows]) => ({
    title: key || '未配置类型',
    rows,
  }))
}

/**
 * Returns the rows whose name contains the text. Upper and lower case must match. An empty text returns all
 * rows.
 */
export const filterByName = <Row>(
  rows: Row[],
  text: string,
  nameOf: (row: Row) => string | undefined,
): Row[] => (text ? rows.filter((row) => nameOf(row)?.includes(text)) : rows)
