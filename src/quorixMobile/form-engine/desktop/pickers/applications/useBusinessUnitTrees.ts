import { useLoadedList, type LoadedList } from '@/common/use/loadedList'
import { getHomePageComponentChildrenTree } from '../../../runtime/api/chooseApplicationApi'
import type { SkippingUnit } from './entries'

export interface UnitGroup {
  componentName: string
  childrenList?: SkippingUnit[] | null
}

/**
 * Returns a function that loads the business units of an application. The business units of each application
 * are loaded only once.
 */
export function useBusinessUnitTrees(): (marketApplicationId: string) => LoadedList<UnitGroup> {
  const trees = new Map<string, LoadedList<UnitGroup>>()

  return function treeOf(marketApplicationId: string) {
    const query = { marketApplicationId, singleOrMultiType: '2', usableRangeType: '1' }
    const tree =
      trees.get(marketApplicationId) ??
      useLoadedList(() => getHomePageComponentChildrenTree<UnitGroup>(query))
    trees.set(marketApplicationId, tree)
    return tree
  }
}
