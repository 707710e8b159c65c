import { isRecord } from '@/common/json'
import type { BusinessListQuery, SearchCondition, SortColumn } from '@/quorixMobile/foundation/types/query'
import type { StoredRecord } from '../../data/menus/sampleMenu'
import { findPerson, type Person } from '../../world/people'
import type { Db } from '../service'
import { liveRecordsOf, menuOf } from './recordStore'

const isGiven = (value: unknown) => value !== undefined && value !== null && value !== ''

/**
 * Returns the text in which a search condition searches. `key` is usually the name of a field. For a range,
 * "range" is added to the name: "numberrange_process" searches the field "number_process".
 */
function searchedText(record: StoredRecord, key: string): string {
  const value = key === 'business_status' ? record.businessStatus : record.values[key.replace('range_', '_')]
  const searched = isRecord(value) ? value.businessId : value
  return typeof searched === 'string' ? searched : (JSON.stringify(searched) ?? '')
}

const compare = (text: string, bound: unknown) => text.localeCompare(String(bound), 'en', { numeric: true })

/**
 * The operators of search conditions. Without an operator, the field only has to contain the searched text.
 * The names of the operators only exist in the simulator. On real servers, administrators choose the names,
 * and the product sends them unchanged.
 */
const tests: Record<string, ((text: string, wanted: string) => boolean) | undefined> = {
  eq: (text, wanted) => text === wanted,
  ne: (text, wanted) => text !== wanted,
  gt: (text, wanted) => compare(text, wanted) > 0,
  ge: (text, wanted) => compare(text, wanted) >= 0,
  lt: (text, wanted) => compare(text, wanted) < 0,
  le: (text, wanted) => compare(text, wanted) <= 0,
}

function meets(record: StoredRecord, condition: SearchCondition): boolean {
  const { searchKey, searchValue, checkedList, rangeStart, rangeEnd, operator = '' } = condition
  if (searchKey === 'id') return record.id === searchValue
  const text = searchedText(record, searchKey)
  if (checkedList?.length) return checkedList.includes(text) !== (operator === 'ne')
  if (isGiven(rangeStart) || isGiven(rangeEnd))
    return (
      (!isGiven(rangeStart) || compare(text, rangeStart) >= 0) &&
      (!isGiven(rangeEnd) || compare(text, rangeEnd) <= 0)
    )
  const wanted = String(searchValue)
  return !isGiven(searchValue) || (tests[operator]?.(text, wanted) ?? text.includes(wanted))
}

/**
 * Sorts records by the first column. Records with the same value are sorted by the next column, and so on.
 * Without columns, the newest records stay first.
 */
function byColumns(columns: SortColumn[]) {
  const textOf = (record: StoredRecord, key: string) =>
    key === 'create_date' ? (record.createDate ?? '') : searchedText(record, key)
  return (a: StoredRecord, b: StoredRecord) =>
    columns.reduce(
      (order, { columnKey, sortType }) =>
        order ||
        compare(textOf(a, columnKey), textOf(b, columnKey)) * (sortType?.toLowerCase() === 'desc' ? -1 : 1),
      0,
    )
}

function isOwn(db: Db, { menuId, identityId, values }: StoredRecord, user: Person | undefined) {
  const { ownerKey = '' } = menuOf(db, menuId)
  const owners = [values[ownerKey]].flat().filter(isRecord)
  return [identityId, ...owners.map((owner) => owner.identityId)].includes(user?.identityId)
}

/**
 * Returns the records of a menu that meet all conditions of the query. Empty conditions are ignored, and
 * deleted records are left out.
 */
export function queryRecords(
  db: Db,
  ownerForPersonalQuery: Person | undefined,
  query: BusinessListQuery,
): StoredRecord[] {
  const { keywordValue, labelId, parentBusinessId, identityIds, organIds, startDate, endDate } = query
  const conditions: SearchCondition[] = [
    ...(query.searchValueList ?? []),
    ...Object.entries(query.customSearchMap ?? {}).map(([searchKey, values]) => ({
      searchKey,
      checkedList: values ? values.split(',') : [],
    })),
  ]
  const organOf = (record: StoredRecord) => findPerson(db, record.identityId)?.organId ?? ''
  const found = liveRecordsOf(db, query.childrenMenuId || query.menuId || query.currentModuleId || '').filter(
    (record) => {
      const day = record.createDate?.slice(0, 10) ?? ''
      return (
        (!keywordValue || Object.values(record.texts).join('\n').includes(keywordValue)) &&
        (!labelId || record.labelIds.includes(labelId)) &&
        (!parentBusinessId || record.parentId === parentBusinessId) &&
        (query.queryPersonalFlag !== '1' || isOwn(db, record, ownerForPersonalQuery)) &&
        (!identityIds?.length || identityIds.includes(record.identityId ?? '')) &&
        (!organIds?.length || organIds.includes(organOf(record))) &&
        (!startDate || day >= startDate) &&
        (!endDate || day <= endDate) &&
        conditions.every((condition) => meets(record, condition))
      )
    },
  )
  return found.sort(byColumns(query.sortColumnList ?? []))
}
