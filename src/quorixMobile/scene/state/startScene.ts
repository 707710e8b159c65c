// Which scene a data view opens with, and whose records.
import { readJsonRecord } from '@/common/json'
import {
  getBusinessFlowJson,
  getBusinessFlowJsonDetails,
  type ErpScene,
} from '@/quorixMobile/foundation/api/businessFlowApi'
import { ANY_ROUTE } from '@/quorixMobile/foundation/types/record'
import { readScene } from '../core/readScene'
import { emptied } from '../core/records'
import type { SceneStart } from './useScene'

export interface DataViewProps {
  /** The record type. */
  instantRoute?: string
  /** The master record. With it the user cannot choose another. */
  businessId?: string
  /** Fills this scene; without it the record's menu has one. */
  erpSceneId?: string
  /** A scene that the host has read already. */
  erpScene?: ErpScene
}

async function startOf(scene: ErpScene, defaultRoute: string): Promise<SceneStart> {
  const args = readJsonRecord<{ instantRoute?: string }>(scene.erpSceneArgs)
  const instantRoute = args?.instantRoute || defaultRoute
  const master = {
    menuId: scene.masterMenuId ?? '',
    instantRoute,
    recordId: scene.masterBusinessId ?? undefined,
  }
  if (!master.recordId) {
    // Scenes were once saved with the records of whoever saved them.
    return { diagram: emptied(readScene(scene.erpSceneJson, scene.businessType)), record: scene, master }
  }
  const { data } = await getBusinessFlowJson(instantRoute, master.recordId, scene.erpSceneId)
  return { diagram: readScene(data, scene.businessType), record: scene, master }
}

/** Without a scene and a record, or when the answer has no data, the scene is empty. An unreadable one throws. */
export async function loadStart(props: DataViewProps): Promise<SceneStart> {
  const { instantRoute = ANY_ROUTE, businessId, erpSceneId, erpScene } = props
  if (erpScene) return startOf(erpScene, instantRoute)
  if (!businessId) return { diagram: undefined }
  const master = { instantRoute, recordId: businessId }
  if (erpSceneId) {
    const { data } = await getBusinessFlowJson(instantRoute, businessId, erpSceneId)
    return { diagram: readScene(data), master }
  }
  const { data: record } = await getBusinessFlowJsonDetails(instantRoute, businessId)
  return {
    diagram: readScene(record?.erpSceneJson, record?.businessType),
    record: record ?? undefined,
    master: { ...master, menuId: record?.masterMenuId ?? undefined },
  }
}
