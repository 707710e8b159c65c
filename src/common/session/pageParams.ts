import { trustGateways } from '../http/trustedGateways'
import { readJsonRecord, withoutNullFields } from '../json'
import type { NativeUserInfo } from '../types/user'
import { withoutSecretFields } from '../withoutSecretFields'
import { askUserInfo } from './userInfo'

/**
 * The parameters that contain gateways for the page. The shell sets them, so the page may trust them. Do not
 * add `businessDomainGateway`: it comes from invitations, and the sender of an invitation can write any
 * address into it.
 */
export const GATEWAY_KEYS = ['businessUrl', 'domainGatewayUrl', 'messageGatewayUrl'] as const

type NamedGateways = Partial<Record<(typeof GATEWAY_KEYS)[number], string>>

/**
 * Returns the parameters that the shell has given to this page, or undefined if they are missing or
 * unreadable. From then on, the gateways in these parameters are trusted and get the user's token. So two
 * rules apply:
 * - Never pass the `params` of a page's address to this function, because anyone can write an address.
 * - When you open a page, only give it gateways that are already trusted, because the new page will trust
 *   them, too.
 */
export function readAndTrustPageParams<Params extends object>(
  info: NativeUserInfo | undefined,
): (Partial<Params> & NamedGateways) | undefined {
  const params = withoutNullFields(
    readJsonRecord<Partial<Params> & NamedGateways>(withoutSecretFields(info?.params)),
  )
  trustGateways(...GATEWAY_KEYS.map((key) => params?.[key]))
  return params
}

/**
 * Loads the parameters that the shell has given to this page. For pages that need nothing else from the
 * shell's user record.
 */
export const askAndTrustPageParams = async <Params extends object>() =>
  readAndTrustPageParams<Params>(await askUserInfo())
