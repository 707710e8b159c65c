import { address } from '@/common/http/address'
import type { NativeJumpRequest, NextPageRequest } from '@/common/types/pages'
import type { ShareParams } from '@/common/types/share'

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/**
 * Returns the address of the page that a jump opens. The path may already contain parameters. The page gets
 * these and the ones in `query`.
 */
export function addressOfJump({ path, query }: NativeJumpRequest) {
  const pairs = Object.entries(query).map((pair) => pair.map(asText).map(encodeURIComponent).join('='))
  return `/${query.localKey}/${path}${path.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

/**
 * Returns the address if it starts with "http:" or "https:". Undefined for all others, such as
 * "javascript:…", which would run a script.
 */
export const webAddress = (url: string | undefined) => (url && /^https?:/.test(url) ? url : undefined)

/**
 * Pages of a module that is not part of this project. The simulator opens one of our own pages with the same
 * purpose instead.
 */
const standIns: Record<string, string | undefined> = {
  'componentMobile/index.html#/createenterprise': '/enterprise/index.html#/companytype',
}

/**
 * Returns the address of the web page that is requested. Undefined if the request is for a native screen, or
 * if its address does not start with "http:" or "https:". If `tokenFlag` is "0", the caller has omitted the
 * last segment of the route. The native app then adds the token there.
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

/**
 * Returns the address of a memo page. Only the route of `fileUrl` is used. The origin before the route is
 * ignored. If the calling page was loaded from the file system, this origin is "null" or "file://".
 */
export function addressOfMemoPage(fileUrl: string) {
  const route = /^(?:null|file:\/\/|https?:\/\/[^/]+)\/#(\/.*)$/s.exec(fileUrl)?.[1]
  return route && `/memorandum/index.html#${route}`
}

/** Returns the route of the shared page, for the types of shares that contain no route. */
function knownRoute(share: ShareParams) {
  if (share.shareType === '6') return address`/help/${share.helpCode}/shared`
  if (share.shareType === '7') return address`/nativeload/enterpriseCard?enterpriseId=${share.enterpriseId}`
  return undefined
}

/** Returns the address of the page that a shared link opens. Undefined if the share leads to no page. */
export function addressOfShare(share: ShareParams) {
  const { lk = 'quorixMobile', lu } = share
  const route = lu ? decodeURIComponent(lu) : knownRoute(share)
  return route && `/${lk}/index.html#${route}`
}
