// Where a definition's tile leads.
import type { NextPageRequest } from '@/common/types/pages'
import type { ApprovalLinkResource } from '@/quorixMobile/foundation/types/approval'

export type TileTarget =
  | { kind: 'attendance' }
  | { kind: 'webView'; request: NextPageRequest }
  | { kind: 'route'; route: string }
  | { kind: 'address'; url: string }
  | { kind: 'misconfigured' }

const ATTENDANCE = '1'
const OWN_ROUTE = '/#/'

/** Parsed as the web view would, which overlooks blanks and line breaks in a scheme. */
function isWebAddress(link: string): boolean {
  try {
    return /^https?:$/.test(new URL(link, 'https://relative.invalid/').protocol)
  } catch {
    return false
  }
}

export function tileTarget(link: ApprovalLinkResource | null | undefined, token: string): TileTarget {
  const { mobileFormType, h5LocalKey, h5LocalUrl, h5LinkResouceUrl } = link ?? {}
  // A link names its page without the last two segments: the task, of which there is none, and the token.
  const ending = `/null/${encodeURIComponent(token)}`

  if (mobileFormType === ATTENDANCE) return { kind: 'attendance' }
  if (h5LocalKey && h5LocalUrl) {
    const localUrl = `${h5LocalUrl}${ending}?openType=bridge`
    return { kind: 'webView', request: { tokenFlag: '1', targetType: '0', localKey: h5LocalKey, localUrl } }
  }
  if (!h5LinkResouceUrl || !isWebAddress(h5LinkResouceUrl)) return { kind: 'misconfigured' }
  const url = h5LinkResouceUrl + ending
  // The module lies in a folder, so as an address this would leave it.
  return url.startsWith(OWN_ROUTE)
    ? { kind: 'route', route: url.slice('/#'.length) }
    : { kind: 'address', url }
}
