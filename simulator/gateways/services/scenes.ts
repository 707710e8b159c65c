// Loads scenes, either as they were designed, or filled with the data of a record.
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import type { SceneView } from '@/quorixMobile/scene/core/scene'
import { menuOf, recordOf } from '../records/recordStore'
import { filledView } from '../records/sceneFill'
import { sceneResponse, sceneOf, sceneText } from '../records/sceneStore'
import { defineService, ok, Refused } from '../service'

const RECORDS = '/erp/:route/auth/business'

export default defineService('units', (app, db) => {
  /**
   * Returns the master record: the record whose data the scene shows. Throws if the `route` in the request's
   * URL does not match the record's menu.
   */
  function masterOf(route: string, id: string) {
    const record = recordOf(db, id)
    if (![ANY_ROUTE, menuOf(db, record.menuId).meta.instantRoute].includes(route))
      throw new Refused(400, '记录类型不正确')
    return record
  }

  function filledText(text: string, route: string, id: string) {
    const master = masterOf(route, id)
    return text && JSON.stringify(filledView(db, JSON.parse(text) as SceneView, master))
  }

  app.get('/erp/management/auth/erpscene/getErpSceneById/:id', (c) =>
    ok(sceneResponse(sceneOf(db, c.req.param('id')), c.var.port)),
  )

  app.get(`${RECORDS}/getBusinessFlowJson/:id/:sceneId`, (c) => {
    const { route, id, sceneId } = c.req.param()
    return ok(filledText(sceneText(sceneOf(db, sceneId), c.var.port), route, id))
  })

  /**
   * Returns the data view of a record: a scene that shows the record and the data around it. Null if the menu
   * of the record has no data view.
   */
  app.get(`${RECORDS}/getBusinessFlowJsonDetails/:id`, (c) => {
    const { route, id } = c.req.param()
    const { dataViewStyleId } = menuOf(db, masterOf(route, id).menuId).meta
    if (!dataViewStyleId) return ok(null)
    const scene = sceneResponse(sceneOf(db, dataViewStyleId), c.var.port)
    return ok({ ...scene, erpSceneJson: filledText(scene.erpSceneJson ?? '', route, id) })
  })

  app.post(`${RECORDS}/getBusinessFlow`, async (c) => {
    const { businessId, wqspBusinessFlowMeta } = await c.req.json<{
      businessId: string
      wqspBusinessFlowMeta: SceneView
    }>()
    return ok(filledText(JSON.stringify(wqspBusinessFlowMeta), c.req.param('route'), businessId))
  })
})
