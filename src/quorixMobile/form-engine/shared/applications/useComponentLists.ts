import { shallowReactive } from 'vue'
import { toLoadedList, useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { useLoad } from '@/common/use/useLoad'
import { usePagedList } from '@/common/use/usePagedList'
import { queryMenuWebCustomizeList } from '../../runtime/api/chooseApplicationApi'
import * as api from '../../runtime/api/commonIndexApi'
import { applicationEntry, boardEntry, viewEntry, type ComponentEntry, type StylePage } from './components'

export interface TitledList {
  title: string
  entries: LoadedList<ComponentEntry>
}

const VIEW_LISTS = [
  ['企业业务', 'enterpriseErpSceneList'],
  ['个人业务', 'personalErpSceneList'],
  ['最近浏览', 'recentlyErpSceneList'],
] as const

const BOARD_LISTS = [
  ['最近浏览的', api.getRecentlyBoard],
  ['我的', api.getMineBoard],
  ['我参与的', api.getMyInvoledBoard],
  ['组织内公开的', api.getOrganizationBoard],
  ['我关注的', api.getMyFollowBoard],
] as const

/**
 * Loads the business units of one application: of the one with `boundId`, or else of the one that the user
 * opens in a list of applications.
 */
function useBusinessUnits(identityId: string, boundId: string | undefined, gateway?: string) {
  // Creates a new list for each opened application. So a slow response for an application opened before does
  // not replace the displayed list.
  const treeOf = (id: string) => useLoadedList(() => api.getComponentTree(id, gateway))
  const units = shallowReactive({
    /**
     * The applications from which the user can choose. Undefined if the application is given by `boundId`.
     */
    parents: boundId ? undefined : useLoadedList(() => api.getParentBusiness(identityId, gateway)),
    openName: '',
    /**
     * The business units of the opened application. Undefined while the list of applications is displayed.
     */
    tree: boundId ? treeOf(boundId) : undefined,
    open({ marketApplicationId, applicationName }: api.Application) {
      units.openName = applicationName
      units.tree = treeOf(marketApplicationId)
    },
    showParents: (): void => void (units.tree = undefined),
  })
  return units
}

export type BusinessUnits = ReturnType<typeof useBusinessUnits>

/**
 * Loads everything that the picker of an application field offers: applications, business units, business
 * views, boards and pages. All requests start in parallel, only the pages are loaded later. With `gateway`,
 * applications, business units and views come from another unit to which the user belongs. Boards and pages
 * always come from the current unit.
 */
export function useComponentLists(identityId: string, boundId: string | undefined, gateway?: string) {
  const applications = toLoadedList(
    useLoad(() => api.getApplicationList(identityId, gateway)),
    ({ data }) => data?.map(applicationEntry),
  )
  const units = useBusinessUnits(identityId, boundId, gateway)

  const viewAnswer = useLoad(() => api.getViewModel(identityId, gateway))
  const views = VIEW_LISTS.map(([title, key]): TitledList => ({
    title,
    entries: toLoadedList(viewAnswer, ({ data }) => data?.[key]?.map(viewEntry)),
  }))

  const boards = BOARD_LISTS.map(([title, request]): TitledList => {
    const answer = useLoad(() => request(identityId))
    return { title, entries: toLoadedList(answer, ({ data }) => data?.map(boardEntry)) }
  })

  const pages = usePagedList<StylePage>({
    load: async (paging) =>
      (await queryMenuWebCustomizeList<StylePage>({ menuId: '', styleName: '' }, paging)).data,
    keyOf: ({ styleId }) => styleId,
  })

  return { applications, units, views, boards, pages }
}
