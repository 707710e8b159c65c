import type { RelatedMenuGroup } from '@/quorixMobile/foundation/types/menu'
import type { SampleMenu } from '../../data/menus/sampleMenu'
import type { Db } from '../service'
import { menuOf } from './recordStore'

/** Returns the child menus of a menu, by group. */
export function relationGroupsOf(db: Db, { meta, children = [] }: SampleMenu): Required<RelatedMenuGroup>[] {
  return [...new Set(children.map(({ group }) => group))].map((parentMenuName) => ({
    parentMenuId: `${meta.menuId}-${parentMenuName}`,
    parentMenuName,
    childrenList: children
      .filter(({ group }) => group === parentMenuName)
      .map(({ menuId }) => ({
        id: `relation-${meta.menuId}-${menuId}`,
        relationMenuId: menuId,
        relationDisplayName: menuOf(db, menuId).meta.menuName,
      })),
  }))
}
