import type { Page } from 'playwright-core'

/** Lends the page the clock of its own thread, which stands still while the thread waits. */
export async function lendBusyClock(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await page.exposeFunction('readBusyTime', async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN) * 1000
  })
}

/** Takes away what our oldest web views lack: they lay out and paint every field, near the screen or not. */
export async function actAsOldWebView(page: Page) {
  await page.addStyleTag({ content: '* { content-visibility: visible !important }' })
  await page.evaluate(() => {
    const supports = CSS.supports.bind(CSS)
    const lacking = (name: string, value: string) => name !== 'content-visibility' && supports(name, value)
    Object.assign(CSS, { supports: lacking })
  })
}
