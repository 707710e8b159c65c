import { shallowReactive } from 'vue'
import { listIn, useLoadedList, type LoadedList } from '@/common/use/loadedList'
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

/** The business units of the bound application, or of the one that the user has opened. */
function useBusinessUnits(identityId: string, boundId: string | undefined, gateway?: string) {
  // Each opening has a list of its own, so a late answer fills one that nobody shows any more.
  const treeOf = (id: string) => useLoadedList(() => api.getComponentTree(id, gateway))
  const units = shallowReactive({
    /** Nothing with a bound application. */
    parents: boundId ? undefined : useLoadedList(() => api.getParentBusiness(identityId, gateway)),
    openName: '',
    /** Nothing while the parents are on show. */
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
 * All that one opening of the picker offers. Everything but the pages is asked for at once, side by side.
 * `gateway` is that of another of the user's units; boards and pages always come from the current one.
 */
export function useComponentLists(identityId: string, boundId: string | undefined, gateway?: string) {
  const applications = listIn(
    useLoad(() => api.getApplicationList(identityId, gateway)),
    ({ data }) => data?.map(applicationEntry),
  )
  const units = useBusinessUnits(identityId, boundId, gateway)

  const viewAnswer = useLoad(() => api.getViewModel(identityId, gateway))
  const views = VIEW_LISTS.map(([title, key]): TitledList => ({
    title,
    entries: listIn(viewAnswer, ({ data }) => data?.[key]?.map(viewEntry)),
  }))

  const boards = BOARD_LISTS.map(([title, request]): TitledList => {
    const answer = useLoad(() => request(identityId))
    return { title, entries: listIn(answer, ({ data }) => data?.map(boardEntry)) }
  })

  const pages = usePagedList<StylePage>({
    load: async (paging) =>
      (await queryMenuWebCustomizeList<StylePage>({ menuId: '', styleName: '' }, paging)).data,
    keyOf: ({ styleId }) => styleId,
  })

  return { applications, units, views, boards, pages }
}
