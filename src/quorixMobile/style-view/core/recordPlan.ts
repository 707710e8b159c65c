// Decides which records a widget shows. This depends on the kind of page and on the widget's `loadType`.
import type { Paging } from '@/common/types/envelope'
import type { BusinessListQuery } from '@/quorixMobile/foundation/types/query'
import type { DataOptions, HostRecords, ObjectParam, StyleConfig, StyleModel } from './types'

export interface MenuQuery {
  type: 'list' | 'listOne'
  instantRoute: string
  pageData: Paging
  searchData: BusinessListQuery
}

/**
 * Where a widget gets its records from:
 * - "list", "listOne": from a menu.
 * - "details": the widget shows the page's own record.
 * - "noload": the widget already has its records.
 * - "out": the component that embeds the page loads the records. Only scripts use this value.
 */
export type RecordQuery = MenuQuery | { type: 'details' | 'noload' } | { type: 'out'; pageData?: Paging }

/**
 * What a widget shows at first (`model`), and the query that loads its records. Without a query, nothing is
 * loaded.
 */
export interface RecordPlan {
  query?: RecordQuery
  model: StyleModel
}

export interface PageFacts {
  objectParam?: ObjectParam | null
  businessData?: HostRecords | null
  initParams?: StyleConfig['initParams']
}

type Menu = { menuId?: string; instantRoute?: string; parentBusinessId?: string }

const [LIST_PAGE, RECORD_PAGE, INDEX_PAGE] = ['1', '2', '3']
const [ONE, SOME, PAGED, OWN_RECORD] = ['1', '2', '3', '4']
const USUAL_PAGE_SIZE = 10

export const notLoaded = (): StyleModel => ({ loadStatus: '0', data: {} })

export const loadsRecords = ({ loadType, initDataType }: DataOptions): boolean =>
  Boolean(loadType) && (!initDataType || ['3', '4', '5'].includes(initDataType))

function searchValues({ searchColumn }: DataOptions, page: ObjectParam) {
  const pairs = (searchColumn ?? [])
    .filter(({ dynamicFlag, dynamicKey }) => !dynamicFlag || dynamicKey)
    .map((one) => [one.searchKey, one.dynamicFlag ? page[one.dynamicKey ?? ''] : one.searchValue])
  return Object.fromEntries(pairs) as Record<string, string>
}

function menuQuery(options: DataOptions, menu: Menu, page: ObjectParam): MenuQuery {
  const { menuId, instantRoute = '', parentBusinessId } = menu
  const searchData = { currentModuleId: menuId, menuId, parentBusinessId }
  if (options.loadType === ONE)
    return { type: 'listOne', instantRoute, pageData: { pageNum: 1, pageSize: 1 }, searchData }

  const size = options.loadType === SOME ? options.listNumber : options.pageSize
  const isIndexPage = (page.styleType || INDEX_PAGE) === INDEX_PAGE
  return {
    type: 'list',
    instantRoute,
    pageData: { pageNum: 1, pageSize: Number(size) || USUAL_PAGE_SIZE },
    searchData: {
      ...searchData,
      sortColumnList: options.sortColumnList ?? (isIndexPage ? [] : undefined),
      searchValueList: [],
      command: options.command,
      customSearchMap: searchValues(options, page),
    },
  }
}

function ownMenu(options: DataOptions, { objectParam, initParams }: PageFacts): Menu {
  const isChild = objectParam?.styleType === RECORD_PAGE && options.businessType === '2'
  const parentBusinessId = isChild ? objectParam.businessId : undefined
  return options.initDataType === '4'
    ? { menuId: initParams?.menuId, instantRoute: initParams?.menuInstantRoute, parentBusinessId }
    : { menuId: options.componentBusinessId, instantRoute: options.componentInstantRoute, parentBusinessId }
}

const asked = (query: RecordQuery): RecordPlan => ({ query, model: notLoaded() })

const given = (data: object, instantRoute?: string): RecordPlan => ({
  query: { type: 'noload' },
  model: { loadStatus: '2', data, instantRoute },
})

function fromHost(isOne: boolean, businessData: HostRecords, instantRoute?: string): RecordPlan {
  const list = [businessData].flat()
  return given(isOne ? (list[0] ?? {}) : { list, instantRoute }, instantRoute)
}

/**
 * Returns what a widget loads when the page opens. If `styleType` or `loadType` has an unknown value, the
 * widget loads nothing.
 */
export function planRecords(options: DataOptions, facts: PageFacts): RecordPlan {
  const page = facts.objectParam ?? {}
  const kind = page.styleType || INDEX_PAGE
  const { loadType = '' } = options
  const isKnown =
    [LIST_PAGE, RECORD_PAGE, INDEX_PAGE].includes(kind) && [ONE, SOME, PAGED, OWN_RECORD].includes(loadType)
  if (!isKnown) return { model: notLoaded() }
  if (loadType === OWN_RECORD) return asked({ type: 'details' })

  const menu = ownMenu(options, facts)
  if (menu.menuId) return asked(menuQuery(options, menu, page))

  const isOne = loadType === ONE
  const { menuId, instantRoute } = page
  if (kind === RECORD_PAGE && isOne) return asked({ type: 'details' })
  if (kind === LIST_PAGE && facts.businessData) return fromHost(isOne, facts.businessData, instantRoute)
  if (kind === LIST_PAGE && menuId && instantRoute)
    return asked(menuQuery(options, { menuId, instantRoute }, page))
  return given(isOne ? {} : { list: [] })
}
