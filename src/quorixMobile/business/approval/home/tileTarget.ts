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
 * Parses a link. Returns undefined if the link does not lead to a web page. Like the web view, `URL` ignores
 * spaces at the beginning and all line breaks, so they cannot hide a `javascript:` link.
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
  // Opens a link to this app with the router. If the browser opened the link, it would load the root of the
  // site. But the files of this module are in a subfolder.
  if (link.startsWith(OWN_ROUTE)) return { kind: 'route', route: link.slice('/#'.length) + ending }
  const getsToken = page.origin === OWN_SITE ? !leadsToUploads(page.href) : mayCarryToken(link)
  return { kind: 'address', url: getsToken ? link + ending : link }
}

/**
 * Returns what opens when the user taps the tile of an approval. If this is a web page, its address gets the
 * token only if the page may receive it.
 */
export function tileTarget(link: ApprovalLinkResource | null | undefined, token: string): TileTarget {
  const { mobileFormType, h5LocalKey, h5LocalUrl, h5LinkResouceUrl } = link ?? {}
  // The address of the page ends with a task id and the token. The link does not contain them, so they are
  // added here. The task does not exist yet, so its id is "null".
  const ending = `/null/${encodeURIComponent(token)}`

  if (mobileFormType === ATTENDANCE) return { kind: 'attendance' }
  if (h5LocalKey && h5LocalUrl) {
    const localUrl = `${h5LocalUrl}${ending}?openType=bridge`
    return { kind: 'webView', request: { tokenFlag: '1', targetType: '0', localKey: h5LocalKey, localUrl } }
  }
  return h5LinkResouceUrl ? linkTarget(h5LinkResouceUrl, ending) : { kind: 'misconfigured' }
}
