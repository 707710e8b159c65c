// Returns the steps for links that leave this module: to a web page, another module or a native page.
import * as PageTarget from '@/common/codes/pageTarget'
import { encodeNonAsciiAndSpaces, findWebAddress, withProtocol } from '@/common/http/address'
import { isSecureForToken } from '@/common/http/trustedPages'
import { withParams } from './destinations'
import { MODULE_ROUTE, NATIVE_PAGE, type OutsideLink, type RouterLink } from './payloads'
import type { Origin, Step } from './steps'

export function toOutUrl({ url, isFromRecord }: OutsideLink, from: Origin): Step | undefined {
  if (typeof url !== 'string' || !url) return undefined
  const isFromMember = isFromRecord || from.isUntrusted
  const targetJumpUrl = isFromMember ? membersAddress(url, from) : administratorsAddress(url, from)
  if (!targetJumpUrl) return undefined
  return {
    kind: 'pushNextPage',
    // With `tokenFlag` "1", the native app adds no token to the address itself. It only replaces "#{token}".
    request: { tokenFlag: '1', targetType: PageTarget.webPage, targetJumpUrl, showNativeTop: '1' },
  }
}

/** Any member can write an address into a record, so it never gets the token, and only opens if it is a web address. */
function membersAddress(text: string, from: Origin): string | undefined {
  const url = withProtocol(withUnitName(findWebAddress(text), from))
  return /^https?:\/\//i.test(url) ? withoutToken(url) : undefined
}

/**
 * An administrator's address opens as it was entered, without adding "https://". It only gets the token if that is
 * secure.
 */
function administratorsAddress(text: string, from: Origin): string {
  const url = withUnitName(text, from)
  return isSecureForToken(url) ? url : withoutToken(url)
}

/** Replaces the first "#{enterpriseName}" by the name of the user's unit. Also encodes spaces and non-ASCII characters. */
const withUnitName = (url: string, { enterpriseName }: Origin) =>
  encodeNonAsciiAndSpaces(url.replace('#{enterpriseName}', () => enterpriseName ?? ''))

/**
 * The native app replaces "#{token}" in an address with the user's token. Encodes every "{", so that the app replaces
 * nothing.
 */
const withoutToken = (url: string) => url.replace(/{/g, '%7B')

/**
 * Returns the step that opens a native page, or a route of another web module. Both get `params`. The route also contains
 * them in its address.
 */
export function toRouter({ loadType, loadPath, prjId, prjRouter = '', params }: RouterLink): Step {
  const target =
    loadType === NATIVE_PAGE
      ? ({ loadType, loadPath } as const)
      : ({ loadType: MODULE_ROUTE, localKey: prjId, localUrl: withParams(prjRouter, params) } as const)
  return {
    kind: 'pushNextPage',
    // The native app expects `webPage` for native pages, too. `loadType` says which of the two opens.
    request: { tokenFlag: '1', targetType: PageTarget.webPage, ...target, params },
  }
}
