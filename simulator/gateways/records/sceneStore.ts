import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import { ANY_PORT } from '../../data/externalDevices'
import type { SceneSeed } from '../../data/scenes/drawing'
import { scenes } from '../../data/scenes/scenes'
import { dbMayReadUnit, newId, type Db } from '../../world/db'
import { Refused } from '../service'

export function sceneOf(db: Db, id: string | undefined): SceneSeed {
  const scene = db(scenes).find(({ erpSceneId }) => erpSceneId === id)
  if (!scene) throw new Refused(404, '业务视图不存在')
  if (scene.enterpriseId && !dbMayReadUnit(db, scene.enterpriseId))
    throw new Refused(404, '本单位还没有设置这个视图')
  return scene
}

/** Stores a scene as the client has sent it. A new scene gets an id. */
export function storeScene(db: Db, { erpSceneJson, ...sent }: ErpScene): SceneSeed {
  const scene = { ...sent, erpSceneId: sent.erpSceneId || newId(db, 'scene'), drawing: erpSceneJson ?? '' }
  const stored = db(scenes)
  const place = stored.findIndex(({ erpSceneId }) => erpSceneId === scene.erpSceneId)
  if (place < 0) stored.push(scene)
  else stored[place] = scene
  return scene
}

/**
 * Returns the diagram of a scene as JSON text. Sample diagrams can contain a placeholder for the port of the
 * gateways, which is replaced by the real port.
 */
export const sceneText = ({ drawing }: SceneSeed, port: string): string =>
  (typeof drawing === 'string' ? drawing : (JSON.stringify(drawing) ?? '')).replaceAll(ANY_PORT, port)

export const sceneResponse = ({ drawing, ...scene }: SceneSeed, port: string): ErpScene => ({
  ...scene,
  erpSceneJson: sceneText({ drawing, ...scene }, port),
})
