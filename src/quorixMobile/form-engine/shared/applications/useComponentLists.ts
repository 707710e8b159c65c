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
 * Loads the business units (parts) of one application. If `boundId` is set, it is the id of this application.
 * Otherwise the user first selects an application in a list.
 */
function useBusinessUnits(identityId: string, boundId: string | undefined, gateway?: string) {
  // Each application that the user opens gets a new list. Otherwise a slow response for the previous
  // application could replace the list of the current one.
  const treeOf = (id: string) => useLoadedList(() => api.getComponentTree(id, gateway))
  const units = shallowReactive({
    /** The list in which the user selects an application. Undefined if `boundId` is set. */
    parents: boundId ? undefined : useLoadedList(() => api.getParentBusiness(identityId, gateway)),
    openName: '',
    /**
     * The business units of the selected application. Undefined while the user is selecting an application.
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
 * Loads the items that the user can select in an application field. The boards and pages always come from the
 * user's current unit (customer). If `gateway` is set, all other items come from another unit to which the
 * user belongs.
 */
export function useComponentLists(
  identityId: string,
  businessUnitsAppId: string | undefined,
  gateway?: string,
) {
  const applications = toLoadedList(
    useLoad(() => api.getApplicationList(identityId, gateway)),
    ({ data }) => data?.map(applicationEntry),
  )
  const units = useBusinessUnits(identityId, businessUnitsAppId, gateway)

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
