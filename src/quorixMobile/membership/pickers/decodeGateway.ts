import { webAddress } from '@/common/http/address'

/**
 * Decodes a unit's gateway (its server address). The shell passes the gateway as Base64 text in the page's
 * path. Returns '' if the decoded text is not a web address.
 */
export function decodeGateway(segment: string): string {
  try {
    return webAddress(atob(segment)).replace(/\/$/, '')
  } catch {
    return ''
  }
}
