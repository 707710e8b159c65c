import { webAddress } from '@/common/http/address'

/**
 * Decodes the gateway that the shell has written into a path segment as Base64. Returns '' if it is not a web
 * address.
 */
export function decodeGateway(segment: string): string {
  try {
    return webAddress(atob(segment)).replace(/\/$/, '')
  } catch {
    return ''
  }
}
