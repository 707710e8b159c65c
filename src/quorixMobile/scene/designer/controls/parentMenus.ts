import { getParentMenuList } from '@/quorixMobile/foundation/api/erpSceneApi'
import type { ReadGroups } from '../../records/menuRelations'

/** Loads the parent menus of a menu. The result has the same format as a list of child menus. */
export const readParentMenuGroups: ReadGroups = async (menuId) =>
  (await getParentMenuList(menuId)).data?.map(({ menuId: parentMenuId, menuName, childrenList }) => ({
    parentMenuId,
    parentMenuName: menuName,
    childrenList: childrenList?.map((menu) => ({
      id: menu.menuId,
      relationMenuId: menu.menuId,
      relationDisplayName: menu.menuName,
    })),
  }))
