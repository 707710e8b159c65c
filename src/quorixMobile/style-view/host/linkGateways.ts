// Checks the gateways in the parameters of a link. Anyone may have written these parameters, in a query or in
// a record. So a gateway is only used if the registry confirms it.
import { TransportFailure } from '@/common/http/failure'
import { verifyAndTrustGateway } from '@/common/http/verifyAndTrustGateway'
import { isRecord } from '@/common/json'
import { GATEWAY_KEYS } from '@/common/session/pageParams'
import { whileLoading } from '@/common/ui/loading/loading'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'

type Params = Record<string, unknown>

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/**
 * Returns the gateway in `params[key]` if the registry confirms it. Returns undefined if there is no gateway,
 * or if the registry rejects it. The caller then uses our own gateway.
 * Throws if the registry gives no usable response. The caller must not use our own gateway in this case,
 * because the page might then show the wrong unit.
 */
export async function verifyAndTrustGatewayIn(params: Params, key: string): Promise<string | undefined> {
  const gateway = textOf(params[key])
  const confirmation = await verifyAndTrustGateway(registryRequest, gateway, textOf(params.enterpriseId))
  if (confirmation === 'unknown') throw new TransportFailure('network', 'The gateway could not be confirmed.')
  return confirmation === 'confirmed' ? gateway : undefined
}

/**
 * Removes all unconfirmed gateways from the `params` of a request to the native app. The app passes `params`
 * to the page that it opens. Otherwise this page would send the user's token to unconfirmed gateways.
 */
export async function withVerifiedGateways<Request extends object>(request: Request): Promise<Request> {
  const { params } = request as { params?: unknown }
  if (!isRecord(params)) return request
  const named = GATEWAY_KEYS.filter((key) => params[key])
  if (!named.length) return request
  const confirm = async (key: string) => [key, await verifyAndTrustGatewayIn(params, key)] as const
  const gateways = await whileLoading(() => Promise.all(named.map(confirm)))
  return { ...request, params: { ...params, ...Object.fromEntries(gateways) } }
}
