import { createNonStaffApi } from '@/common/org/nonStaffApi'
import { businessClient, domainGatewayClient } from '@/smallModules/clients'

export const {
  queryContactSearchConfig,
  customModelSingleQuery,
  customModelMultiQueryList,
  customModelMultiModelQueryPage,
  getOrganAndUserTree,
} = createNonStaffApi(businessClient, domainGatewayClient)
