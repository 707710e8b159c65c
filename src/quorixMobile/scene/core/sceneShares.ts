// What is sent when a scene is put into a column of the home page or shared with others.
import type { SelectedOrgan, SelectedUser } from '@/common/types/people'
import type { ErpScene } from '@/quorixMobile/foundation/api/businessFlowApi'
import type { BusinessChatSession } from '@/quorixMobile/foundation/api/messageSessionApi'
import type { Scene } from './scene'
import { MAIN_VIEW } from './views'

/** A record that goes along with a scene: whoever opens it sees that record's data at once. */
export interface MasterRecord {
  masterMenuId?: string
  masterBusinessName?: string
  masterBusinessId: string
}

/** Of the main view only, and only once its master node has a record. */
export function masterRecordOf({ layoutNodeList }: Scene, viewId: string): MasterRecord | undefined {
  const master = viewId === MAIN_VIEW ? layoutNodeList.find(({ masterNode }) => masterNode) : undefined
  const record = master?.businessList?.[0]
  if (!master || !record) return undefined
  return {
    masterMenuId: master.menuId,
    masterBusinessName: record.keywordValue ?? '',
    masterBusinessId: record.id,
  }
}

interface ColumnEntry {
  componentId: string
  moduleId: string
  aliasName: string
  componentDesc: string
  /** Only then the record goes along. */
  master?: MasterRecord
}

export const columnEntry = ({ master, ...entry }: ColumnEntry) => ({
  ...entry,
  componentType: '4',
  relationUsableRange: '',
  bindBusinessType: master ? '1' : '0',
  ...master,
})

export interface ShareTargets {
  organs: SelectedOrgan[]
  users: SelectedUser[]
  chat?: BusinessChatSession
}

export const partiesOf = ({ organs, users, chat }: ShareTargets) => [
  ...organs.map(({ organId, organName }) => ({ partyId: organId, partyName: organName, partyType: '1' })),
  ...users.map(({ identityId, userName }) => ({ partyId: identityId, partyName: userName, partyType: '2' })),
  ...(chat ? [{ partyId: chat.sessionId, partyName: chat.sessionName ?? '', partyType: '3' }] : []),
]

interface Share {
  erpSceneId: string
  shareDesc: string
  /** The page from which it was shared. */
  moduleName?: string
  partyList: ReturnType<typeof partiesOf>
  master?: MasterRecord
}

export const sceneShare = ({ master, ...share }: Share) => ({
  ...share,
  shareType: master ? '2' : '1',
  ...master,
})

/** Which templates serve for a scene. */
export function templateQuery({ erpSceneType = '', bindMenuId, bindApplicationId }: ErpScene) {
  const query = { templateFlag: '1' }
  if (erpSceneType === '1') return { ...query, erpSceneType, bindMenuId }
  if (erpSceneType === '2') return { ...query, erpSceneType }
  return ['3', '4', '5', '6'].includes(erpSceneType) ? { ...query, erpSceneType, bindApplicationId } : query
}
