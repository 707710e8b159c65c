import { WithoutUnit } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { ensureGateway } from '@/smallModules/ensureGateway'
import { useModuleStore } from '@/smallModules/store'

/** Where a page's unit answers: at the address in the page's query, or else at that of the user's own unit. */
export const gatewayOf = (gatewayOfQuery: string) =>
  gatewayOfQuery || useModuleStore().userInfo?.businessGatewayUrl || ''

/** The gateway, once the registry has confirmed it as the unit's. Anyone can write a query, and the token goes along. */
export async function confirmed(gateway: string, enterpriseId?: string): Promise<string> {
  if (!gateway) {
    const failure = new WithoutUnit()
    toast(failure.message)
    throw failure
  }
  await ensureGateway(gateway, enterpriseId)
  return gateway
}
