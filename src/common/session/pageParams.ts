import { trustGateways } from '../http/trustedGateways'
import { readJsonRecord } from '../json'
import type { NativeUserInfo } from '../types/user'
import { askUserInfo } from './userInfo'

/**
 * Where the shell names a gateway for the page. `businessDomainGateway` is left out on purpose: it travels in
 * invitations, which their senders write.
 */
interface NamedGateways {
  businessUrl?: string
  domainGatewayUrl?: string
  messageGatewayUrl?: string
}

/**
 * The parameters that the shell gave this page, whose gateways get the token from now on. Nothing when there are
 * none, or they are unreadable. Never hand it the `params` of a page's address: anyone can write those.
 */
export function readPageParams<Params extends object>(
  info: NativeUserInfo | undefined,
): (Partial<Params> & NamedGateways) | undefined {
  const params = readJsonRecord<Partial<Params> & NamedGateways>(info?.params)
  trustGateways(params?.businessUrl, params?.domainGatewayUrl, params?.messageGatewayUrl)
  return params
}

/** For a page that needs nothing else of the shell's record. */
export const askPageParams = async <Params extends object>() => readPageParams<Params>(await askUserInfo())
