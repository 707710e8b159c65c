// Returns the menus that the scene designer offers: the menus of the user's applications, with their columns
// and their parent menus.
import { designerApplications } from '../../data/designerApplications'
import { menuSeeds } from '../../data/menus/menus'
import { menuOf } from '../records/recordStore'
import { defineService, ok, Refused, type Db } from '../service'

const MANAGEMENT = '/erp/management/auth'

const nameOf = (db: Db, menuId: string) => menuOf(db, menuId).meta.menuName

/** Returns the application and the module that offer a menu. Undefined if no application offers it. */
function placeOf(db: Db, menuId: string) {
  for (const { applicationId, applicationName, modules } of db(designerApplications))
    for (const [moduleName, menus] of Object.entries(modules))
      if (menuId in menus)
        return {
          erpApplicationId: applicationId,
          erpApplicationName: applicationName,
          parentId: `${applicationId}-${moduleName}`,
          parentName: moduleName,
          icon: menus[menuId],
        }
  return undefined
}

export default defineService('units', (app, db) => {
  app.get(`${MANAGEMENT}/menu/get/:menuId`, (c) => {
    const menuId = c.req.param('menuId')
    return ok({ id: menuId, menuName: nameOf(db, menuId), ...placeOf(db, menuId) })
  })

  app.get(`${MANAGEMENT}/menu/title/getAllTableTitleList`, (c) =>
    ok(
      menuOf(db, c.req.query('menuId'))
        .form.list.filter(({ type }) => type !== 'formtitle')
        .map(({ model, name }) => ({ titleKey: model, titleName: name })),
    ),
  )

  /** Returns the parent menus of a menu, by module. */
  app.get(`${MANAGEMENT}/erpscene/getParentMenuList/:menuId`, (c) => {
    const menuId = c.req.param('menuId')
    const parents = [...menuSeeds.keys()].flatMap((id) => {
      const place = placeOf(db, id)
      const isParent = place && menuOf(db, id).children?.some((child) => child.menuId === menuId)
      return isParent ? [{ ...place, menuId: id, menuName: nameOf(db, id) }] : []
    })
    const modules = new Map(parents.map(({ parentId, parentName }) => [parentId, parentName]))
    return ok(
      [...modules].map(([parentId, menuName]) => ({
        menuId: parentId,
        menuName,
        childrenList: parents.filter((parent) => parent.parentId === parentId),
      })),
    )
  })

  app.post(`${MANAGEMENT}/application/getGrantApplicationlist`, () =>
    ok(db(designerApplications).map(({ modules: _, ...application }) => application)),
  )

  app.get(`${MANAGEMENT}/resource/getApplicationAllMenuListById/:id`, (c) => {
    const found = db(designerApplications).find(({ applicationId }) => applicationId === c.req.param('id'))
    if (!found) throw new Refused(404, '应用不存在')
    const { applicationId: erpApplicationId, applicationName, modules } = found
    return ok({
      applicationName,
      menuList: Object.entries(modules).map(([menuName, menus]) => ({
        menuId: `${erpApplicationId}-${menuName}`,
        menuName,
        erpApplicationId,
        childMenuList: Object.entries(menus).map(([menuId, icon]) => ({
          menuId,
          menuName: nameOf(db, menuId),
          icon,
        })),
      })),
    })
  })
})
