// What the phone's application picker offers. `chooseApplicationApi` has the desktop's paths under the same last names.
import { address } from '@/common/http/address'
import { businessRequest } from '../../../foundation/http/clients'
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

const { get, post } = businessRequest

export const getApplicationList = (identityId: string) =>
  get<Application[] | null>(
    address`/basic/auth/common/index/getMyApplicationDetailsListForIndex/${identityId}`,
  )

export const getParentBusiness = (identityId: string) =>
  get<Application[] | null>(address`/basic/auth/common/index/getMyMarketApplicationList/${identityId}`)

export const getComponentTree = (marketApplicationId: string) =>
  post<BusinessUnitGroup[] | null>('/basic/auth/common/index/getHomePageComponentChildrenTree', {
    marketApplicationId,
    singleOrMultiType: '2',
    usableRangeType: '2',
  })

export const getViewModel = (identityId: string) =>
  post<BusinessViewLists | null>('/basic/auth/common/index/getMyErpSceneConfig', { identityId })

const boards = (operation: string) => (identityId: string) =>
  get<DatedBoard[] | null>(address`/board/auth/common/index/${operation}/${identityId}`)

export const getRecentlyBoard = boards('getBoardListLastestByIdentityId')
export const getMineBoard = boards('getBoardListCreatedByIdentityId')
export const getMyInvoledBoard = boards('getBoardListJoinedByIdentityId')
export const getOrganizationBoard = boards('getBoardListOrganPublicByIdentityId')
export const getMyFollowBoard = boards('getBoardListFollowedByIdentityId')
