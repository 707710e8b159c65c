// Stores which related menus each user has selected for quickly adding records.
import { menuOf } from '../records/recordStore'
import { relationGroupsOf } from '../records/relationGroups'
import { defineService, ok } from '../service'

const PERSONAL = '/erp/management/auth/menu/personal'

/** The ids of the related menus that a user has selected, by user and menu. */
const choices = (): Record<string, string[] | undefined> => ({})

export default defineService('units', (app, db) => {
  app.get(`${PERSONAL}/getPersonalMenuRelationList/:menuId`, (c) => {
    const menu = menuOf(db, c.req.param('menuId'))
    const related = relationGroupsOf(db, menu).flatMap(({ childrenList }) => childrenList)
    const chosen = db(choices)[`${c.var.user.identityId} ${menu.meta.menuId}`] ?? []
    return ok(chosen.flatMap((id) => related.find((entry) => entry.id === id) ?? []))
  })

  app.post(`${PERSONAL}/setupPersonalMenuRelation`, async (c) => {
    const { menuId, relationList } = await c.req.json<{ menuId: string; relationList: string[] }>()
    db(choices)[`${c.var.user.identityId} ${menuId}`] = relationList
    return ok(true)
  })
})
