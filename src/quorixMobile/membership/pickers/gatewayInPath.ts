import { webAddress } from '@/common/http/address'

/** The gateway that the shell wrote into a path segment as Base64; nothing when it is no web address. */
export function gatewayInPath(segment: string): string {
  try {
    return webAddress(atob(segment)).replace(/\/$/, '')
  } catch {
    return ''
  }
}
