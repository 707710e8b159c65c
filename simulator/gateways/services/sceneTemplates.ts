// Templates of scenes. Users save a scene as a template, and load the templates that are suitable for another
// scene.
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { SceneLists } from '@/quorixMobile/foundation/api/erpSceneApi'
import { scenes } from '../../data/scenes/scenes'
import { recentTemplates, templateOrigins, templateOwners } from '../../data/sceneTemplates'
import { sceneResponse, storeScene } from '../records/sceneStore'
import { defineService, ok } from '../service'

const SCENES = '/erp/management/auth/erpscene'
const kinds = [
  'menu',
  'personal',
  'application',
  'dashboard',
  'business',
  'guide',
  'businessView',
  'application/admin',
]

type Query = Pick<ErpScene, 'erpSceneType' | 'bindMenuId' | 'bindApplicationId'>

export default defineService('units', (app, db) => {
  for (const kind of kinds)
    app.post(`${SCENES}/${kind}/saveAsTemplate`, async (c) => {
      // The template is stored as a new scene, so that the original scene does not change.
      const template = storeScene(db, {
        ...(await c.req.json<ErpScene>()),
        erpSceneId: '',
        templateFlag: '1',
      })
      if (template.partyType === '1') db(templateOwners)[template.erpSceneId] = c.var.user.identityId
      return ok(sceneResponse(template, c.var.port))
    })

  app.post('/basic/auth/erpscene/getMyErpSceneConfig', async (c) => {
    const query = await c.req.json<Query>()
    const { identityId } = c.var.user
    const owners = db(templateOwners)
    const serves = (template: Query) =>
      (['erpSceneType', 'bindMenuId', 'bindApplicationId'] as const).every(
        (name) => !query[name] || template[name] === query[name],
      )
    const templates = db(scenes)
      .filter((scene) => scene.templateFlag === '1' && serves(scene))
      .filter(({ erpSceneId, partyType }) => partyType === '2' || owners[erpSceneId] === identityId)
      .map(({ drawing, ...scene }): ErpScene => ({ ...scene, ...db(templateOrigins)[scene.erpSceneId] }))
    return ok({
      enterpriseErpSceneList: templates.filter(({ partyType }) => partyType === '2'),
      personalErpSceneList: templates.filter(({ partyType }) => partyType !== '2'),
      recentlyErpSceneList: templates.filter(({ erpSceneId }) =>
        db(recentTemplates)[identityId]?.includes(erpSceneId),
      ),
    } satisfies SceneLists)
  })
})
