import { mayCarryToken } from '@/common/http/trustedPages'
import { readJsonRecord } from '@/common/json'

export interface ExternalPickerOptions {
  thirdPluginDialogMobileUrl?: string
  /** The desktop's page, and the title of the dialog around it. */
  thirdPluginDialogUrl?: string
  thirdPluginDialogName?: string
  isToken?: boolean
}

/** The record chosen in an external page. A cleared field has neither entry. */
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

/** What the frame opens; nothing for an address that is no web page's, since "javascript:" would run as ours. */
export function frameAddress(address: string | undefined, token?: string): string | undefined {
  const page = address?.trim() ?? ''
  const protocol = parse(page)?.protocol
  if (protocol !== 'https:' && protocol !== 'http:') return undefined
  return token && mayCarryToken(page) ? `${page}/${encodeURIComponent(token)}` : page
}

const isText = (value: unknown): value is string | number =>
  typeof value === 'string' || typeof value === 'number'

/** The choice in a message of the framed page; nothing for any other message. */
export function pickIn(message: unknown): ExternalPick | undefined {
  const { businessId, businessName } = readJsonRecord(message) ?? {}
  if (!isText(businessId) || !isText(businessName)) return undefined
  return { businessId: String(businessId), businessName: String(businessName) }
}
