import { joinAddress, webAddress } from '@/common/http/address'
import { isTrustedPage } from '@/common/http/trustedPages'
import { asText } from '@/common/text/asText'
import type { NodeOptions, QueryRow } from './scene'

/** Of an embedded page, a picture or a video. `linkType` "1" stands for an address with parameters. */
export type LinkOptions = Pick<NodeOptions, 'linkType' | 'linkUrl' | 'tokenFlag' | 'linkArgs' | 'options'>

const FIXED_VALUE = '1'

const fixedValue = ({ queryType, queryValue }: QueryRow) =>
  queryType === FIXED_VALUE ? (queryValue ?? '') : ''

function parametersOf({ linkArgs, options }: LinkOptions): [string, unknown][] | undefined {
  if (linkArgs) return Object.entries(linkArgs)
  // Unset, they may be stored as an empty text.
  return options ? options.map((row) => [row.queryKey, fixedValue(row)]) : undefined
}

/** The link's parameters as one record, for a component that stands in place of a page. */
export const linkArgsOf = (link: LinkOptions): Record<string, unknown> =>
  Object.fromEntries(parametersOf(link) ?? [])

const pairs = (parameters: [string, unknown][]) =>
  parameters
    .map(([key, value]) => `${encodeURIComponent(key)}=${encodeURIComponent(asText(value))}`)
    .join('&')

/**
 * Many pages, the platform's own among them, have their route behind "#/" and read token and parameters there.
 * Only an anchor stays at the end.
 */
function splitAddress(url: string) {
  const anchor = /#(?!!?\/)[^#]*$/.exec(url)?.[0] ?? ''
  const page = url.slice(0, url.length - anchor.length)
  const queryStart = page.indexOf('?', Math.max(page.indexOf('#'), 0))
  if (queryStart < 0) return { path: page, anchor }
  return { path: page.slice(0, queryStart), query: page.slice(queryStart + 1), anchor }
}

/**
 * The web address that a link opens in a frame, or nothing: stored text may name any scheme. Only a page of the
 * platform gets the user's token, as the last part of its path.
 */
export function linkAddress(link: LinkOptions, token = ''): string {
  const url = link.linkUrl?.trim() ?? ''
  // The app's own pages lie in files, so a relative address leads nowhere.
  if (!webAddress(url, 'about:blank')) return ''
  if (link.linkType !== '1') return url

  const { path, query, anchor } = splitAddress(url)
  const withToken =
    link.tokenFlag && token && isTrustedPage(url) ? joinAddress(path, encodeURIComponent(token)) : path
  const parameters = parametersOf(link)
  const queries = [query, parameters && pairs(parameters)].filter((part) => part !== undefined)
  return withToken + (queries.length ? `?${queries.filter(Boolean).join('&')}` : '') + anchor
}
