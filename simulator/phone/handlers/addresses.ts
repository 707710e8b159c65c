import type { NativeJumpRequest, NextPageRequest } from '@/common/types/pages'

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value))

/** The path may carry a query of its own; the page gets both. */
export function addressOfJump({ path, query }: NativeJumpRequest) {
  const pairs = Object.entries(query).map((pair) => pair.map(asText).map(encodeURIComponent).join('='))
  return `/${query.localKey}/${path}${path.includes('?') ? '&' : '?'}${pairs.join('&')}`
}

/** The address of a requested web page; nothing when the request names a native screen. */
export function addressOfNextPage({ localKey, localUrl, targetJumpUrl, loadType }: NextPageRequest) {
  if (loadType === '2') return undefined
  if (localKey && localUrl) return `/${localKey}/${localUrl}`
  return targetJumpUrl && /^https?:/.test(targetJumpUrl) ? targetJumpUrl : undefined
}
