import type { Frame } from 'playwright-core'
import { tap } from './journey'

/**
 * Taps these texts, one after the other. Before each tap, waits until no panel is moving: a moving panel
 * ignores taps, and one that is closing still contains its texts.
 */
export async function tapAtRest(page: Frame, ...texts: string[]) {
  const sliding = page.locator('.van-popup[class*="-enter-active"], .van-popup[class*="-leave-active"]')
  for (const text of texts) {
    await sliding.first().waitFor({ state: 'detached' })
    await tap(page, text)
  }
}
