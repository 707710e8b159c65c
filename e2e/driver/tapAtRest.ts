import type { Frame } from 'playwright-core'
import { tap } from './journey'

/** A panel or sheet takes no taps while it slides, and one that leaves still shows its texts. */
export async function tapAtRest(page: Frame, ...texts: string[]) {
  const sliding = page.locator('.van-popup[class*="-enter-active"], .van-popup[class*="-leave-active"]')
  for (const text of texts) {
    await sliding.first().waitFor({ state: 'detached' })
    await tap(page, text)
  }
}
