// Business scenes and the flow view of a record.
import { address } from '@/common/http/address'
import { businessRequest } from '../http/clients'

const { get, post } = businessRequest

export interface ErpScene {
  erpSceneId: string
  erpSceneName?: string
  erpSceneJson?: string
  masterMenuId?: string
  bindMenuName?: string
}

export const getErpSceneById = (sceneId: string) =>
  get<ErpScene | null>(address`/erp/management/auth/erpscene/getErpSceneById/${sceneId}`)

export const queryMenuSceneForApplication = (query: { currentApplicationId: string }) =>
  post<ErpScene[] | null>('/erp/management/auth/erpscene/application/queryMenuSceneForApplication', query)

/** Answers the JSON text of the scene's view data for one record. */
export const getBusinessFlowJson = (route: string, id: string, sceneId: string) =>
  get<string>(address`/erp/${route}/auth/business/getBusinessFlowJson/${id}/${sceneId}`)

export const getBusinessFlowJsonDetails = (route: string, id: string) =>
  get<ErpScene | null>(address`/erp/${route}/auth/business/getBusinessFlowJsonDetails/${id}`)

/** Answers the JSON text of the given view data, filled for the record. */
export const getBusinessFlow = (route: string, body: { businessId: string; wqspBusinessFlowMeta: unknown }) =>
  post<string>(address`/erp/${route}/auth/business/getBusinessFlow`, body)

/** Answers the members' records that match a join request. */
export const customModelMultiQueryList = (query: object) =>
  post<unknown[] | null>('/erp/business/auth/business/custom/model/multiQueryList', query)
