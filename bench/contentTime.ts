import type { Page } from 'playwright-core'

const REPORT = 'Content after '

/**
 * Runs in the page. Prints how many milliseconds pass from the navigation, or from the last tap, to the end
 * of the frame that shows the content. The page prints the time itself, because requests from the benchmark
 * during the measurement would slow the page down.
 */
function watchFor({ selector, report }: { selector: string; report: string }) {
  let start = 0
  addEventListener('click', () => (start = performance.now()), true)
  const print = () => console.log(report + (performance.now() - start))
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    observer.disconnect()
    // Prints the time in an urgent task, so that it runs directly after this frame. A task with normal
    // priority would have to wait for other work that the page has postponed.
    requestAnimationFrame(() => void scheduler.postTask(print, { priority: 'user-blocking' }))
  })
  observer.observe(document, { childList: true, subtree: true })
}

/**
 * Runs `act`, and returns how many milliseconds pass until the page shows an element that matches `selector`.
 * `act` must begin by opening a URL, because the script that measures the time only starts with a new page.
 */
export async function timeToContent(page: Page, selector: string, act: () => Promise<unknown>) {
  await page.addInitScript(watchFor, { selector, report: REPORT })
  const isReport = (text: string) => text.startsWith(REPORT)
  const [message] = await Promise.all([
    page.waitForEvent('console', { predicate: (one) => isReport(one.text()), timeout: 120_000 }),
    act(),
  ])
  return Number(message.text().slice(REPORT.length))
}
