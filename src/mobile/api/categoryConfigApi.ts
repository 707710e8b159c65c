import { address } from '@/common/http/address'
import { registryClient } from '@/smallModules/clients'
import type { UnitDetails } from './userIdentityApi'

/** `showContent` is a JSON text; its `applyPage` sets up the page on which people ask to join such a unit. */
export const getCategoryShowConfig = (enterpriseCategory: string) =>
  registryClient.get<{ showContent?: string } | null>(
    address`/registry/auth/category/showconfig/getCategoryShowConfig/${enterpriseCategory}`,
  )
export const queryMyEnterpriseGroupList = () =>
  registryClient.get<{ enterprises?: UnitDetails[] } | null>(
    '/registry/auth/user/enterprise/queryMyEnterpriseGroupList',
  )
