import { useModuleStore } from '@/smallModules/store'
import type { DirectoryPlace } from '../../shared/mainPages'
import { gatewayOf } from './unitGateway'

/** The query parameters that the pages of a directory pass to each other. Missing values are empty texts. */
export interface PlaceQuery {
  dataSource: string
  enterpriseId: string
  enterpriseName: string
  businessGatewayUrl: string
}

/**
 * Returns the directory that the page's URL names. If the unit or its gateway is missing in the URL, those of
 * the user's current unit are used.
 */
export function placeOrCurrentUnit(query: PlaceQuery): DirectoryPlace {
  const user = useModuleStore().userInfo
  return {
    businessUrl: gatewayOf(query.businessGatewayUrl),
    dataSource: query.dataSource,
    enterpriseId: query.enterpriseId || (user?.enterpriseId ?? ''),
    enterpriseName: query.enterpriseName || (user?.enterpriseName ?? ''),
  }
}

/** Returns the query parameters for opening another page of the same directory. */
export const queryFor = ({ businessUrl, ...place }: DirectoryPlace) => ({
  ...place,
  businessGatewayUrl: businessUrl,
})
