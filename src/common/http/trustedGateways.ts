import { settings } from '../settings'
import type { LoginInfo } from '../types/user'

const trustedOrigins = new Set<string>()

/** Returns the origin of an http or https address, and undefined for any other text. */
export function originOf(url: string | undefined): string | undefined {
  try {
    const { protocol, origin } = new URL(url ?? '')
    return protocol === 'https:' || protocol === 'http:' ? origin : undefined
  } catch {
    return undefined
  }
}

/**
 * Trusts these gateways: requests to them contain the token. Only pass addresses that the shell or the
 * registry has named, never an address from a route or a record. For those, use `verifyAndTrustGateway`.
 */
export function trustGateways(...urls: (string | undefined)[]): void {
  for (const origin of urls.map(originOf)) if (origin) trustedOrigins.add(origin)
}

/** Trusts all gateways that are named in the record of the signed-in user. */
export const trustGatewaysOf = (user: LoginInfo): void =>
  trustGateways(
    user.businessGatewayUrl,
    user.messageCenterGatewayUrl,
    user.messageGatewayUrl,
    user.personalGatewayUrl,
    user.helperCenterGatewayUrl,
    user.helperCenterUrl,
  )

/** For tests, in which one process runs many pages one after another. */
export const forgetGatewaysInTests = (): void => trustedOrigins.clear()

/**
 * Returns whether an address belongs to the platform and may get the token. No other code may decide this.
 */
export function isTrustedGateway(url: string): boolean {
  const origin = originOf(url)
  return origin !== undefined && (trustedOrigins.has(origin) || origin === originOf(settings.registryUrl))
}
