// Brings the pinyin dictionary along: only for the lists that are ordered by name.
import type { LocalUnitCard } from '@/common/contacts/cardStores'
import { initialOf } from '@/common/contacts/initialOf'
import type { UnitSort } from './unitSorts'

/** In the order in which each key first occurs; within a group the rows keep theirs. */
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

/** By character code: a digit stands before "A", and an empty name before both. */
export const letterSections = <Row>(rows: Row[], nameOf: (row: Row) => string | undefined) =>
  groupBy(rows, (row) => initialOf(nameOf(row) ?? ''))
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([letter, group]) => ({ letter, rows: group }))

const fieldOf = { userCategory: 'city', enterpriseCategory: 'enterpriseCategoryName' } as const

export function unitSections(units: LocalUnitCard[], sort: UnitSort) {
  if (sort === 'word') return letterSections(units, (unit) => unit.enterpriseName)
  return groupBy(units, (unit) => unit[fieldOf[sort]] ?? '').map(([key, rows]) => ({
    title: key || '未配置类型',
    rows,
  }))
}

/** As typed, letter case counting. */
export const withName = <Row>(rows: Row[], text: string, nameOf: (row: Row) => string | undefined) =>
  text ? rows.filter((row) => nameOf(row)?.includes(text)) : rows
