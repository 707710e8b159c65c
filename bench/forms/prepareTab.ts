import type { Page } from 'playwright-core'

/**
 * Adds the function `readBusyTime` to the page. It returns how long the page's thread has worked. The time in
 * which the thread was waiting does not count.
 */
export async function lendBusyClock(page: Page) {
  const session = await page.context().newCDPSession(page)
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  await page.exposeFunction('readBusyTime', async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN) * 1000
  })
}

/**
 * Makes the browser lay out and paint every field, even if it is far outside the screen. Our oldest web views
 * do this, because they do not support `content-visibility`.
 */
export async function actAsOldWebView(page: Page) {
  await page.addStyleTag({ content: '* { content-visibility: visible !important }' })
  await page.evaluate(() => {
    const supports = CSS.supports.bind(CSS)
    const lacking = (name: string, value: string) => name !== 'content-visibility' && supports(name, value)
    Object.assign(CSS, { supports: lacking })
  })
}
