import { mayCarryToken } from '@/common/http/trustedPages'
import { readJsonRecord } from '@/common/json'

export interface ExternalPickerOptions {
  thirdPluginDialogMobileUrl?: string
  /** The page that the desktop form opens in a dialog, and the title of this dialog. */
  thirdPluginDialogUrl?: string
  thirdPluginDialogName?: string
  isToken?: boolean
}

/**
 * The record that the user has chosen in a page of another system. If the field was cleared, both properties
 * are missing.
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
 * Returns the address that the frame opens. It contains the token if the page may receive it. Returns
 * undefined if the address is not a web page, because "javascript:" would run with the rights of our own
 * page.
 */
export function frameAddress(address: string | undefined, token?: string): string | undefined {
  const page = address?.trim() ?? ''
  const protocol = parse(page)?.protocol
  if (protocol !== 'https:' && protocol !== 'http:') return undefined
  return token && mayCarryToken(page) ? `${page}/${encodeURIComponent(token)}` : page
}

const isText = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number'

/**
 * Returns the record that a message from the external page contains, or undefined if it is some other
 * message.
 */
export function pickIn(message: unknown): ExternalPick | undefined {
  const { businessId, businessName } = readJsonRecord(message) ?? {}
  if (!isText(businessId) || !isText(businessName)) return undefined
  return { businessId: String(businessId), businessName: String(businessName) }
}
