import { address } from '@/common/http/address'
import { registryClient } from '@/smallModules/clients'
import type { UnitDetails } from './userIdentityApi'

/**
 * Loads the settings for a category of units, such as schools. `showContent` is a JSON text. Its `applyPage`
 * configures the page on which users apply to join such a unit.
 */
export const getCategoryShowConfig = (enterpriseCategory: string) =>
  registryClient.get<{ showContent?: string } | null>(
    address`/registry/auth/category/showconfig/getCategoryShowConfig/${enterpriseCategory}`,
  )
/** Loads the user's units. */
export const queryMyEnterpriseGroupList = () =>
  registryClient.get<{ enterprises?: UnitDetails[] } | null>(
    '/registry/auth/user/enterprise/queryMyEnterpriseGroupList',
  )
