import { useModuleStore } from '@/smallModules/store'
import type { DirectoryPlace } from '../../shared/mainPages'
import { gatewayOf } from './unitGateway'

/** What the pages of a non-staff directory hand on to each other; an absent value is empty. */
export interface PlaceQuery {
  dataSource: string
  enterpriseId: string
  enterpriseName: string
  businessGatewayUrl: string
}

/** The directory that a page's address names, completed with the user's own unit. */
export function placeFrom(query: PlaceQuery): DirectoryPlace {
  const user = useModuleStore().userInfo
  return {
    businessUrl: gatewayOf(query.businessGatewayUrl),
    dataSource: query.dataSource,
    enterpriseId: query.enterpriseId || (user?.enterpriseId ?? ''),
    enterpriseName: query.enterpriseName || (user?.enterpriseName ?? ''),
  }
}

/** The same for the address of a further page. */
export const queryFor = ({ businessUrl, ...place }: DirectoryPlace) => ({
  ...place,
  businessGatewayUrl: businessUrl,
})
