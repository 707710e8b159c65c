import { getParentMenuList } from '@/quorixMobile/foundation/api/erpSceneApi'
import type { ReadGroups } from '../../records/menuRelations'

/** The menus above one in its relations, as groups like those below it. */
export const readParents: ReadGroups = async (menuId) =>
  (await getParentMenuList(menuId)).data?.map(({ menuId: parentMenuId, menuName, childrenList }) => ({
    parentMenuId,
    parentMenuName: menuName,
    childrenList: childrenList?.map((menu) => ({
      id: menu.menuId,
      relationMenuId: menu.menuId,
      relationDisplayName: menu.menuName,
    })),
  }))
