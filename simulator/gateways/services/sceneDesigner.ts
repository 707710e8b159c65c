// The scene designer saves scenes here, and finds out whether two menus are related.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { MenuRelation } from '@/quorixMobile/foundation/api/erpSceneApi'
import { menusBetween } from '../records/menuPaths'
import { menuOf } from '../records/recordStore'
import { sceneResponse, storeScene } from '../records/sceneStore'
import { defineService, ok } from '../service'

const SCENES = '/erp/management/auth/erpscene'

/** The paths for saving a scene, by type of scene. */
const createPaths = {
  '1': 'menu/create',
  '2': 'personal/create',
  '3': 'application/create',
  '4': 'dashboard/create',
  '5': 'business/create',
  '6': 'guide/create',
  '7': 'businessView/create',
  '8': 'application/create/admin',
}

export default defineService('units', (app, db) => {
  for (const path of Object.values(createPaths))
    app.post(`${SCENES}/${path}`, async (c) =>
      ok(sceneResponse(storeScene(db, await c.req.json<ErpScene>()), c.var.port)),
    )

  app.post(`${SCENES}/judgeRelation`, async (c) => {
    const { srcMenuId, destMenuId } = await c.req.json<{ srcMenuId: string; destMenuId: string }>()
    const between = menusBetween(db, srcMenuId, destMenuId)
    const relationType = between?.length ? '2' : between ? '1' : '9'
    return ok({
      relationType,
      jointList: (between ?? []).map((menuId) => ({ menuId, menuName: menuOf(db, menuId).meta.menuName })),
    } satisfies MenuRelation)
  })
})
