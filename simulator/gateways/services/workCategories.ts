// The lists from which users choose a menu when they create new work. The menus are grouped by work category
// or by application (应用). There is also a list of recently used menus.
import { FIXED_CATEGORIES } from '@/quorixMobile/work/types/category'
import { applicationHomes } from '../../data/applicationHomes'
import { menuSeeds } from '../../data/menus/menus'
import {
  categoryMenus,
  grantedApplicationIds,
  messageCategories,
  recentMenuIds,
  workCategories,
} from '../../data/workCategories'
import { dbMayReadUnit } from '../../world/db'
import { COMPANY } from '../../world/units'
import { menuOf } from '../records/recordStore'
import { defineService, ok, pageOf } from '../service'

const CATEGORIES = '/basic/auth/work/category'
const GRANTS = '/basic/auth/market/grant'

export default defineService('units', (app, db) => {
  /** Returns the rows for `COMPANY`, and an empty list for all other units. Only `COMPANY` has such data. */
  const ofCompany = <Row>(rows: Row[]) => (dbMayReadUnit(db, COMPANY) ? rows : [])
  const categories = () =>
    workCategories.filter(
      ({ categoryId }) => dbMayReadUnit(db, COMPANY) || FIXED_CATEGORIES.includes(categoryId),
    )
  const menuNamed = (menuId: string) => ({ id: menuId, menuId, menuName: menuOf(db, menuId).meta.menuName })

  app.post(`${CATEGORIES}/queryWorkAssembleCategoryList`, () => ok(categories()))
  app.post(`${CATEGORIES}/findWorkCategoryTree`, () =>
    ok(categories().filter(({ categoryId }) => !FIXED_CATEGORIES.includes(categoryId))),
  )
  app.post(`${CATEGORIES}/findWorkCategoryTreeForMessage`, () => ok(ofCompany(messageCategories)))

  app.get('/basic/auth/work/relation/queryMenuListByCategoryId/:id', (c) => {
    const workCategory = c.req.param('id')
    const bound = ofCompany(categoryMenus).find(({ category }) => category.categoryId === workCategory)
    const workCategoryName = bound?.category.categoryName
    return ok((bound?.menuIds ?? []).map((id) => ({ ...menuNamed(id), workCategory, workCategoryName })))
  })

  const applications = () =>
    ofCompany(grantedApplicationIds).map((applicationId) => ({
      applicationId,
      ...db(applicationHomes)[applicationId],
    }))

  app.post(`${GRANTS}/queryMyBusinessApplicationList`, () =>
    ok(applications().map(({ applicationId, applicationName }) => ({ applicationId, applicationName }))),
  )

  app.post(`${GRANTS}/queryMyBusinessApplicationMenuList`, async (c) => {
    const { menuName } = await c.req.json<{ menuName: string }>()
    const groups = applications().flatMap(({ menuList }) => menuList ?? [])
    const menus = groups.flatMap(({ childMenuList }) => childMenuList ?? [])
    return ok(menus.filter((menu) => menuSeeds.has(menu.menuId) && menu.menuName?.includes(menuName)))
  })

  app.post('/task/auth/recently/queryDistinctOperatePage', (c) => {
    const menus = (db(recentMenuIds)[c.var.user.identityId] ?? []).map(menuNamed)
    const uses = menus.map(({ menuId, menuName }) => ({
      id: `use-${menuId}`,
      businessId: menuId,
      businessName: menuName,
    }))
    return ok(pageOf(c, uses))
  })
})
