import type { Page } from 'playwright-core'

const REPORT = 'Content after '

/**
 * Runs in the page, and prints the milliseconds from the navigation, or from the last tap, to the end of the frame
 * that shows the content. Asking the page for them would keep it busy while it is timed.
 */
function watchFor({ selector, report }: { selector: string; report: string }) {
  let start = 0
  addEventListener('click', () => (start = performance.now()), true)
  const print = () => console.log(report + (performance.now() - start))
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    observer.disconnect()
    // An ordinary task would queue behind the work that the page has put off until after this frame.
    requestAnimationFrame(() => void scheduler.postTask(print, { priority: 'user-blocking' }))
  })
  observer.observe(document, { childList: true, subtree: true })
}

/** The time to the content that `act` leads to. It must begin by opening an address. */
export async function timeToContent(page: Page, selector: string, act: () => Promise<unknown>) {
  await page.addInitScript(watchFor, { selector, report: REPORT })
  const isReport = (text: string) => text.startsWith(REPORT)
  const [message] = await Promise.all([
    page.waitForEvent('console', { predicate: (one) => isReport(one.text()), timeout: 120_000 }),
    act(),
  ])
  return Number(message.text().slice(REPORT.length))
}
