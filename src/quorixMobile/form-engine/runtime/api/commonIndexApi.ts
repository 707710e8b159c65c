// Requests of the dialog in which phone users choose an application. The desktop uses different paths, see
// `chooseApplicationApi`.
import { address, joinAddress } from '@/common/http/address'
import { businessGateway, businessRequest } from '../../../foundation/http/clients'
import type { Board } from './boardApi'

export interface Application {
  marketApplicationId: string
  applicationName: string
  applicationIcon?: string
}

export interface BusinessUnit {
  componentId: string
  componentName: string
  componentIcon?: string
}

export interface BusinessUnitGroup {
  componentName: string
  childrenList?: BusinessUnit[] | null
}

export interface BusinessView {
  erpSceneId: string
  erpSceneName: string
  createDate?: string
}

export type BusinessViewLists = Partial<
  Record<'enterpriseErpSceneList' | 'personalErpSceneList' | 'recentlyErpSceneList', BusinessView[] | null>
>

export type DatedBoard = Board & { createDate?: string }

const { get, load } = businessRequest

/**
 * Returns the full address of a request. If `gateway` is omitted, the request goes to the user's own gateway.
 */
const indexAt = (gateway: string | undefined, operation: string) =>
  joinAddress(gateway || businessGateway(), `/basic/auth/common/index/${operation}`)

export const getApplicationList = (identityId: string, gateway?: string) =>
  get<Application[] | null>(indexAt(gateway, address`getMyApplicationDetailsListForIndex/${identityId}`))

/** Returns the applications that the user has installed from the application market. */
export const getParentBusiness = (identityId: string, gateway?: string) =>
  get<Application[] | null>(indexAt(gateway, address`getMyMarketApplicationList/${identityId}`))

export const getComponentTree = (marketApplicationId: string, gateway?: string) =>
  load<BusinessUnitGroup[] | null>(indexAt(gateway, 'getHomePageComponentChildrenTree'), {
    marketApplicationId,
    singleOrMultiType: '2',
    usableRangeType: '2',
  })

/**
 * Returns the business views (scenes) that the user can select: those of the unit, the user's own, and the
 * recently opened ones.
 */
export const getViewModel = (identityId: string, gateway?: string) =>
  load<BusinessViewLists | null>(indexAt(gateway, 'getMyErpSceneConfig'), { identityId })

const boards = (operation: string) => (identityId: string) =>
  get<DatedBoard[] | null>(address`/board/auth/common/index/${operation}/${identityId}`)

export const getRecentlyBoard = boards('getBoardListLastestByIdentityId')
export const getMineBoard = boards('getBoardListCreatedByIdentityId')
export const getMyInvoledBoard = boards('getBoardListJoinedByIdentityId')
export const getOrganizationBoard = boards('getBoardListOrganPublicByIdentityId')
export const getMyFollowBoard = boards('getBoardListFollowedByIdentityId')
