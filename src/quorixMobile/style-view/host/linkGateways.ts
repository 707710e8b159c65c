// A link's parameters may come from a query or a record, so a gateway in them counts only with the registry's word.
import { confirmGateway } from '@/common/http/confirmGateway'
import { TransportFailure } from '@/common/http/failure'
import { isRecord } from '@/common/json'
import { GATEWAY_KEYS } from '@/common/session/pageParams'
import { whileLoading } from '@/common/ui/loading/loading'
import { registryRequest } from '@/quorixMobile/foundation/http/clients'

type Params = Record<string, unknown>

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** Nothing for one that is refused. Fails without the registry's answer: our own gateway would show the wrong unit. */
export async function confirmedGateway(params: Params, key: string): Promise<string | undefined> {
  const gateway = textOf(params[key])
  const confirmation = await confirmGateway(registryRequest, gateway, textOf(params.enterpriseId))
  if (confirmation === 'unknown') throw new TransportFailure('network', 'The gateway could not be confirmed.')
  return confirmation === 'confirmed' ? gateway : undefined
}

/** The shell hands a request's `params` to the page that it opens, which gives the gateways in them the token. */
export async function withConfirmedGateways<Request extends object>(request: Request): Promise<Request> {
  const { params } = request as { params?: unknown }
  if (!isRecord(params)) return request
  const named = GATEWAY_KEYS.filter((key) => params[key])
  if (!named.length) return request
  const confirm = async (key: string) => [key, await confirmedGateway(params, key)] as const
  const gateways = await whileLoading(() => Promise.all(named.map(confirm)))
  return { ...request, params: { ...params, ...Object.fromEntries(gateways) } }
}
