import { WithoutUnit } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { ensureGateway } from '@/smallModules/ensureGateway'
import { useModuleStore } from '@/smallModules/store'

/** Returns the gateway from the page's URL or, if that is empty, the gateway of the user's current unit. */
export const gatewayOf = (gatewayOfQuery: string) =>
  gatewayOfQuery || useModuleStore().userInfo?.businessGatewayUrl || ''

/**
 * Returns the gateway after the registry has confirmed that it belongs to the unit. Fails otherwise. Anyone
 * can write a URL with a false gateway, and the requests contain the user's token.
 */
export async function requireConfirmedGateway(gateway: string, enterpriseId?: string): Promise<string> {
  if (!gateway) {
    const failure = new WithoutUnit()
    toast(failure.message)
    throw failure
  }
  await ensureGateway(gateway, enterpriseId)
  return gateway
}
