// Decides which pages may get the user's token in their address.
import { settings } from '../settings'
import { isTrustedGateway, originOf } from './trustedGateways'

const UPLOADS = /\/(unauth|storage)\b|upload|download|\\|\/\.\./i

/**
 * Returns whether the address may lead to a file that a member has uploaded. If servers could interpret the
 * path in different ways, the result is true as soon as one of them could find an upload.
 */
export function mayHaveUploadPath(url: string): boolean {
  try {
    // Parts of the path may be encoded several times: "%252F" also means "/".
    return UPLOADS.test(decodeURIComponent(new URL(url).pathname.replace(/%(25)+/g, '%')))
  } catch {
    return true
  }
}

/**
 * Returns whether a page on one of the platform's gateways may be a file that a member has uploaded. Such a
 * page must not get the token.
 */
export const mayBeGatewayUpload = (url: string): boolean => isTrustedGateway(url) && mayHaveUploadPath(url)

/**
 * Returns whether the address of a page may contain the user's token. For pages that an administrator has
 * configured. They may be on any server.
 * - A page with https may get the token.
 * - A page with http may only get it if it is on a trusted gateway or named in the settings, because others
 *   can read what is sent over http.
 * - A page that may be an uploaded file never gets it.
 */
export const isSecureForToken = (urlFromAdministrator: string): boolean =>
  !mayBeGatewayUpload(urlFromAdministrator) &&
  (Boolean(originOf(urlFromAdministrator)?.startsWith('https:')) ||
    isTrustedGateway(urlFromAdministrator) ||
    isPageTrustedBySettings(urlFromAdministrator))

function isBelow(folder: string, path: string): boolean {
  const start = folder.replace(/\/+$/, '')
  return path === start || path.startsWith(`${start}/`)
}

/**
 * Returns whether the settings name this page in `platformPages` or `trustedPages`. Only such pages get the
 * user's token when they are embedded in a scene (a diagram).
 */
export function isPageTrustedBySettings(url: string): boolean {
  if (!originOf(url) || mayHaveUploadPath(url)) return false
  const { origin, pathname } = new URL(url)
  if (isTrustedGateway(url)) {
    const path = pathname === '/' ? '/index.html' : pathname
    if (settings.platformPages.some((page) => isBelow(page, path))) return true
  }
  return settings.trustedPages.some(
    (page) => originOf(page) === origin && isBelow(new URL(page).pathname, pathname),
  )
}
