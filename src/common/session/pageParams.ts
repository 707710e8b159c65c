import { trustGateways } from '../http/trustedGateways'
import { readJsonRecord, withoutUnset } from '../json'
import type { NativeUserInfo } from '../types/user'
import { withoutSecrets } from '../withoutSecrets'
import { askUserInfo } from './userInfo'

/**
 * Where the shell names a gateway for the page. `businessDomainGateway` is left out on purpose: it travels in
 * invitations, which their senders write.
 */
export const GATEWAY_KEYS = ['businessUrl', 'domainGatewayUrl', 'messageGatewayUrl'] as const

type NamedGateways = Partial<Record<(typeof GATEWAY_KEYS)[number], string>>

/**
 * The parameters that the shell gave this page, whose gateways get the token from now on. Nothing when there are
 * none, or they are unreadable. Never hand it the `params` of a page's address: anyone can write those.
 *
 * The shell passes on what the opener sent, so an opener must send no gateway that it does not trust itself.
 */
export function readPageParams<Params extends object>(
  info: NativeUserInfo | undefined,
): (Partial<Params> & NamedGateways) | undefined {
  const params = withoutUnset(readJsonRecord<Partial<Params> & NamedGateways>(withoutSecrets(info?.params)))
  trustGateways(...GATEWAY_KEYS.map((key) => params?.[key]))
  return params
}

/** For a page that needs nothing else of the shell's record. */
export const askPageParams = async <Params extends object>() => readPageParams<Params>(await askUserInfo())
