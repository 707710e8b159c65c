import { TransportFailure, FinalFailure } from '@/common/http/failure'
import { verifyAndTrustGateway } from '@/common/http/verifyAndTrustGateway'
import { businessGateway, registryRequest } from '@/quorixMobile/foundation/http/clients'

interface Place {
  /** The gateway of the unit. If empty, the gateway of the user's own unit is used. */
  businessUrl: string
  enterpriseId: string
}

/**
 * Returns the gateway to which a page may send requests. Throws if the registry does not confirm that the
 * gateway belongs to the unit. Without this check, anyone could write a link that makes the page send
 * requests to another server.
 */
export async function verifyAndTrustUnitGateway({ businessUrl, enterpriseId }: Place): Promise<string> {
  if (!businessUrl) return businessGateway()
  const confirmation = await verifyAndTrustGateway(registryRequest, businessUrl, enterpriseId)
  if (confirmation === 'confirmed') return businessUrl
  if (confirmation === 'refused') throw new FinalFailure('单位服务地址异常，请联系管理员')
  throw new TransportFailure('network', 'The gateway could not be confirmed.')
}
