import type { Frame } from 'playwright-core'
import { tap } from './journey'
import type { Phone } from './phone'

/** Opens the approvals page as this user, and taps `entry`: the name of a list or of a form. */
export async function openApprovals(phone: Phone, loginName: string, entry: string) {
  await phone.signInAs(`identity-${loginName}`)
  const page = await phone.open('/quorixMobile/approval/index/haveToken')
  await tap(page, entry)
  return page
}

export const newestCard = (page: Frame) => page.locator('.approval-card').first()
