import { settings } from '../settings'
import type { LoginInfo } from '../types/user'

const trustedOrigins = new Set<string>()

export function originOf(url: string | undefined): string | undefined {
  try {
    const { protocol, origin } = new URL(url ?? '')
    return protocol === 'https:' || protocol === 'http:' ? origin : undefined
  } catch {
    return undefined
  }
}

/** Only for addresses that the shell or the registry named; never for one from a route or a record. */
export function trustGateways(...urls: (string | undefined)[]): void {
  for (const origin of urls.map(originOf)) if (origin) trustedOrigins.add(origin)
}

export const trustGatewaysOf = (user: LoginInfo) =>
  trustGateways(
    user.businessGatewayUrl,
    user.messageCenterGatewayUrl,
    user.messageGatewayUrl,
    user.personalGatewayUrl,
    user.helperCenterGatewayUrl,
    user.helperCenterUrl,
  )

/** For tests, in which one process plays many pages. */
export const forgetGateways = () => trustedOrigins.clear()

/** The one check that decides whether an address belongs to the platform and may receive the token. */
export function isTrustedGateway(url: string): boolean {
  const origin = originOf(url)
  return origin !== undefined && (trustedOrigins.has(origin) || origin === originOf(settings.registryUrl))
}
