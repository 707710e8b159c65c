// What a model of records becomes, step by step.
import { isRecord } from '@/common/json'
import { withNextRows } from '@/quorixMobile/designers-code/knownRows'
import type { SortColumn } from '@/quorixMobile/foundation/types/query'
import type { MenuQuery } from './recordPlan'
import type { RecordPage, StyleModel } from './types'

/** The rows stay on the screen meanwhile, and a tap on one still knows its record type. */
export const loading = (before?: StyleModel): StyleModel => ({
  ...before,
  loadStatus: '1',
  loadFinish: undefined,
  data: before?.data ?? {},
})

const originOf = ({ instantRoute, searchData }: MenuQuery) => ({ instantRoute, menuId: searchData.menuId })

export const failed = (query: MenuQuery, before?: StyleModel): StyleModel => ({
  ...originOf(query),
  loadStatus: '3',
  data: query.type === 'list' ? (before?.data ?? {}) : {},
})

const holdsAll = ({ list, total }: RecordPage) => list.length === 0 || list.length >= Number(total)

export function answered(query: MenuQuery, page: RecordPage | null | undefined): StyleModel {
  const data = { ...page, list: page?.list ?? [] }
  const origin = { ...originOf(query), loadStatus: '2' as const }
  if (query.type === 'listOne') return { ...origin, data: data.list[0] ?? {} }
  return { ...origin, data, loadFinish: holdsAll(data) }
}

export function appended(
  query: MenuQuery,
  page: RecordPage | null | undefined,
  before?: StyleModel,
): StyleModel {
  const kept = before?.data
  if (!isRecord(kept) || !Array.isArray(kept.list)) return failed(query, before)
  if (!page?.list?.length) return { ...originOf(query), loadStatus: '2', data: kept, loadFinish: true }
  const come = Number(page.total) - Number(kept.total)
  return answered(query, { ...page, list: withNextRows(kept.list as RecordPage['list'], page.list, come) })
}

export function sortedBy(
  columns: SortColumn[] | undefined,
  sort?: Partial<SortColumn>,
  removedKeys?: string[],
): SortColumn[] {
  const kept = (columns ?? []).filter(({ columnKey }) => !removedKeys?.includes(columnKey))
  const { columnKey, sortType } = sort ?? {}
  return columnKey ? [...kept, { columnKey, titleKey: columnKey, sortType }] : kept
}
