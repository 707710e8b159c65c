import type { Frame } from 'playwright-core'
import { tap } from './journey'

/**
 * Taps these texts, one after the other. Before each tap, waits until no panel is sliding in or out. A moving
 * panel ignores taps, and a closing panel still contains its texts.
 */
export async function tapAtRest(page: Frame, ...texts: string[]) {
  const sliding = page.locator('.van-popup[class*="-enter-active"], .van-popup[class*="-leave-active"]')
  for (const text of texts) {
    await sliding.first().waitFor({ state: 'detached' })
    await tap(page, text)
  }
}
