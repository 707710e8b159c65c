// Where a definition's tile leads.
import { leadsToUploads, mayCarryToken } from '@/common/http/trustedPages'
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

/** Stands for wherever the app's own pages lie. */
const OWN_SITE = 'https://own.invalid'

/** Parsed as the web view would, which overlooks blanks and line breaks in a scheme. */
function webAddress(link: string): URL | undefined {
  try {
    const parsed = new URL(link, OWN_SITE)
    return /^https?:$/.test(parsed.protocol) ? parsed : undefined
  } catch {
    return undefined
  }
}

function linkTarget(link: string, ending: string): TileTarget {
  const page = webAddress(link)
  if (!page) return { kind: 'misconfigured' }
  // The module lies in a folder, so as an address this would leave it.
  if (link.startsWith(OWN_ROUTE)) return { kind: 'route', route: link.slice('/#'.length) + ending }
  const getsToken = page.origin === OWN_SITE ? !leadsToUploads(page.href) : mayCarryToken(link)
  return { kind: 'address', url: getsToken ? link + ending : link }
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
  return h5LinkResouceUrl ? linkTarget(h5LinkResouceUrl, ending) : { kind: 'misconfigured' }
}
