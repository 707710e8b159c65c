import { joinAddress, webAddress } from '@/common/http/address'
import { isPageTrustedBySettings } from '@/common/http/trustedPages'
import { asText } from '@/common/text/asText'
import type { NodeOptions, QueryRow } from './scene'

/**
 * The link of an embedded page, a picture or a video. Parameters and the user's token are only added to the
 * address if `linkType` is "1".
 */
export type LinkOptions = Pick<NodeOptions, 'linkType' | 'linkUrl' | 'tokenFlag' | 'linkArgs' | 'options'>

const FIXED_VALUE = '1'

const fixedValue = ({ queryType, queryValue }: QueryRow) =>
  queryType === FIXED_VALUE ? (queryValue ?? '') : ''

function parametersOf({ linkArgs, options }: LinkOptions): [string, unknown][] | undefined {
  // The server has filled `linkArgs` with values of the record that the scene is about.
  if (linkArgs) return Object.entries(linkArgs)
  // If the link has no parameters, `options` may be an empty string instead of a list.
  return options ? options.map((row) => [row.queryKey, fixedValue(row)]) : undefined
}

/**
 * Returns the parameters of a link as an object. Used if the link opens a component of the app instead of a
 * web page: the component gets this object.
 */
export const linkArgsOf = (link: LinkOptions): Record<string, unknown> =>
  Object.fromEntries(parametersOf(link) ?? [])

const pairs = (parameters: [string, unknown][]) =>
  parameters
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(asText(value))}`)
    .join('&')

/**
 * Splits an address, so that the user's token can be added to the path, and the parameters to the query.
 * An anchor such as "#top" is returned separately. A route such as "#/page" is part of the path, because many
 * pages read the token and the parameters from their route.
 * "https://a.cn/#/page?x=1#top" has the path "https://a.cn/#/page", the query "x=1" and the anchor "#top".
 */
function splitAddress(url: string) {
  const anchor = /#(?!!?\/)[^#]*$/.exec(url)?.[0] ?? ''
  const page = url.slice(0, url.length - anchor.length)
  const queryStart = page.indexOf('?', Math.max(page.indexOf('#'), 0))
  if (queryStart < 0) return { path: page, anchor }
  return { path: page.slice(0, queryStart), query: page.slice(queryStart + 1), anchor }
}

/**
 * Returns the web address that a link opens. Returns an empty string if the stored text is no web address,
 * for example "javascript:…".
 * Only pages that `settings` names can get the user's token, which is added to the end of the path, and values
 * of records. All other pages only get the fixed values that the scene's author has typed. Any user can create
 * a scene, and embed a page of their own. There, they could read records that only others may see.
 */
export function linkAddress(link: LinkOptions, trustedPageToken = ''): string {
  const url = link.linkUrl?.trim() ?? ''
  // Refuses relative addresses. The app itself is opened from local files, so a relative address would not
  // lead to a web page.
  if (!webAddress(url, 'about:blank')) return ''
  if (link.linkType !== '1') return url

  const { path, query, anchor } = splitAddress(url)
  const isTrusted = isPageTrustedBySettings(url)
  const withToken =
    link.tokenFlag && trustedPageToken && isTrusted
      ? joinAddress(path, encodeURIComponent(trustedPageToken))
      : path
  const parameters = parametersOf(isTrusted ? link : { options: link.options })
  const queries = [query, parameters && pairs(parameters)].filter((part) => part !== undefined)
  return withToken + (queries.length ? `?${queries.filter(Boolean).join('&')}` : '') + anchor
}
