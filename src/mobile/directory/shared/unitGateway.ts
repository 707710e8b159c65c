import { keepLoadContext } from '@/common/http/backgroundReload'
import { WithoutUnit } from '@/common/http/failure'
import { toast } from '@/common/ui/toast'
import { useModuleStore } from '@/smallModules/store'
import { verifyGatewayOrThrow } from '@/smallModules/verifyGatewayOrThrow'

/** Returns the gateway from the page's URL or, if that is empty, the gateway of the user's current unit. */
export const gatewayOf = (gatewayOfQuery: string): string =>
  gatewayOfQuery || useModuleStore().userInfo?.businessGatewayUrl || ''

/**
 * Checks with the registry that the gateway belongs to the unit, and then calls `send` with the gateway. Throws an
 * error if it does not. Without this check, a URL with a false gateway could send the user's token to an attacker.
 */
export async function sendToConfirmedGateway<Answer>(
  gateway: string,
  enterpriseId: string,
  send: (gateway: string) => Promise<Answer>,
): Promise<Answer> {
  const inThisLoad = keepLoadContext()
  if (!gateway) {
    const failure = new WithoutUnit()
    toast(failure.message)
    throw failure
  }
  await verifyGatewayOrThrow(gateway, enterpriseId)
  return inThisLoad(() => send(gateway))
}
