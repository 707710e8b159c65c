// Decides what opens when the user taps the tile of an approval.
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

/** A placeholder for the address of this app. It is only used to parse relative links. */
const OWN_SITE = 'https://own.invalid'

/**
 * Parses a link as the web view does, which ignores spaces and line breaks in the scheme. Returns undefined
 * if the link does not lead to a web page.
 */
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
  // The files of this module are in a subfolder of the site. Opened as an address, the link would leave this
  // folder, so it is opened as a route.
  if (link.startsWith(OWN_ROUTE)) return { kind: 'route', route: link.slice('/#'.length) + ending }
  const getsToken = page.origin === OWN_SITE ? !leadsToUploads(page.href) : mayCarryToken(link)
  return { kind: 'address', url: getsToken ? link + ending : link }
}

/**
 * Returns what the tile of an approval opens. The token is only added to the address of a page that may have
 * it.
 */
export function tileTarget(link: ApprovalLinkResource | null | undefined, token: string): TileTarget {
  const { mobileFormType, h5LocalKey, h5LocalUrl, h5LinkResouceUrl } = link ?? {}
  // The link lacks the last two segments of the page's address: the id of a task, which does not exist yet,
  // and the token.
  const ending = `/null/${encodeURIComponent(token)}`

  if (mobileFormType === ATTENDANCE) return { kind: 'attendance' }
  if (h5LocalKey && h5LocalUrl) {
    const localUrl = `${h5LocalUrl}${ending}?openType=bridge`
    return { kind: 'webView', request: { tokenFlag: '1', targetType: '0', localKey: h5LocalKey, localUrl } }
  }
  return h5LinkResouceUrl ? linkTarget(h5LinkResouceUrl, ending) : { kind: 'misconfigured' }
}
