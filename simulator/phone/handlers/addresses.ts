import { address } from '@/common/http/address'
import type { NativeJumpRequest, NextPageRequest } from '@/common/types/pages'
import type { ShareParams } from '@/common/types/share'

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/** The path may carry a query of its own; the page gets both. */
export function addressOfJump({ path, query }: NativeJumpRequest) {
  const pairs = Object.entries(query).map((pair) => pair.map(asText).map(encodeURIComponent).join('='))
  return `/${query.localKey}/${path}${path.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

export const webAddress = (url: string | undefined) => (url && /^https?:/.test(url) ? url : undefined)

/** Pages of a module that is not among ours. The simulator shows our own page for the same thing. */
const standIns: Record<string, string | undefined> = {
  'componentMobile/index.html#/createenterprise': '/enterprise/index.html#/companytype',
}

/**
 * The address of a requested web page; nothing when the request names a native screen. With `tokenFlag` "0" the
 * caller has left out the last segment of the route, the token, for the shell to add.
 */
export function addressOfNextPage(request: NextPageRequest, token: string | undefined) {
  const { localKey, localUrl, tokenFlag, loadType, targetJumpUrl } = request
  if (loadType === '2') return undefined
  if (!localKey || !localUrl) return webAddress(targetJumpUrl)
  const standIn = standIns[`${localKey}/${localUrl}`]
  if (standIn) return standIn
  const segment = tokenFlag === '0' && token ? `/${encodeURIComponent(token)}` : ''
  return `/${localKey}/${localUrl.replace(/\?|$/, (end) => segment + end)}`
}

/** A memo page names its own origin, which from the file system is none; the route is what counts. */
export function addressOfMemoPage(fileUrl: string) {
  const route = /^(?:null|file:\/\/|https?:\/\/[^/]+)\/#(\/.*)$/s.exec(fileUrl)?.[1]
  return route && `/memorandum/index.html#${route}`
}

/** Of what is shared without a route, the shell knows the page. */
function knownRoute(share: ShareParams) {
  if (share.shareType === '6') return address`/help/${share.helpCode}/shared`
  if (share.shareType === '7') return address`/nativeload/enterpriseCard?enterpriseId=${share.enterpriseId}`
  return undefined
}

export function addressOfShare(share: ShareParams) {
  const { lk = 'quorixMobile', lu } = share
  const route = lu ? decodeURIComponent(lu) : knownRoute(share)
  return route && `/${lk}/index.html#${route}`
}
