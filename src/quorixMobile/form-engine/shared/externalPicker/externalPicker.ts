import { isSecureForToken } from '@/common/http/trustedPages'
import { readJsonRecord } from '@/common/json'

export interface ExternalPickerOptions {
  thirdPluginDialogMobileUrl?: string
  /** Only for the desktop: the page that opens in a dialog, and the title of the dialog. */
  thirdPluginDialogUrl?: string
  thirdPluginDialogName?: string
  isToken?: boolean
}

/**
 * The record that the user has selected in a page of another system. Both properties are missing if the user
 * has cleared the field.
 */
export interface ExternalPick {
  businessId?: string
  businessName?: string
}

function parse(address: string): URL | undefined {
  try {
    return new URL(address)
  } catch {
    return undefined
  }
}

/**
 * Returns the address to open in the frame. Adds the user's token if the page may receive the token.
 * Returns undefined if the address is not a web page. For example, a "javascript:" address would run with the
 * rights of our own page.
 */
export function safeFrameAddress(address: string | undefined, token?: string): string | undefined {
  const page = address?.trim() ?? ''
  const protocol = parse(page)?.protocol
  if (protocol !== 'https:' && protocol !== 'http:') return undefined
  return token && isSecureForToken(page) ? `${page}/${encodeURIComponent(token)}` : page
}

const isText = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number'

/**
 * Reads the selected record from a message of the external page. Returns undefined if the message contains no
 * record.
 */
export function pickIn(message: unknown): ExternalPick | undefined {
  const { businessId, businessName } = readJsonRecord(message) ?? {}
  if (!isText(businessId) || !isText(businessName)) return undefined
  return { businessId: String(businessId), businessName: String(businessName) }
}
