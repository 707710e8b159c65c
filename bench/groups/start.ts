import { listUrl, pageUrl } from '../buildPages'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'

const REPORT = 'Content after '

/**
 * Runs in the page, before its own scripts, and prints the milliseconds from the navigation to the end of the frame
 * that shows the content. Asking the page for them would keep it busy while it is timed.
 */
function watchFor({ selector, report }: { selector: string; report: string }) {
  const observer = new MutationObserver(() => {
    if (!document.querySelector(selector)) return
    observer.disconnect()
    // An ordinary task would queue behind the work that the page has put off until after this frame.
    requestAnimationFrame(
      () =>
        void scheduler.postTask(() => console.log(report + performance.now()), { priority: 'user-blocking' }),
    )
  })
  observer.observe(document, { childList: true, subtree: true })
}

export const ownPages = ['bare']

export default async function measureStarts(device: Device, rounds: number): Promise<Figure[]> {
  const time = (url: string, selector: string) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.addInitScript(watchFor, { selector, report: REPORT })
      const [message] = await Promise.all([
        page.waitForEvent('console', (one) => one.text().startsWith(REPORT)),
        page.goto(url),
      ])
      return Number(message.text().slice(REPORT.length))
    })

  const { listFrame, list, emptyPage, signIn, bareApp } = await takeTurns(rounds, {
    listFrame: time(listUrl('menu-customer'), '.record-list'),
    list: time(listUrl('menu-customer'), '.record-card'),
    emptyPage: time(pageUrl('quorixMobile', '/404'), '.page-404'),
    signIn: time(pageUrl('main'), 'input[type=password]'),
    bareApp: time(pageUrl('bare'), 'input[type=password]'),
  })
  return [
    { name: 'First frame of a list / empty page', ours: listFrame, against: emptyPage, goal: 1.5 },
    { name: 'First records of a list / empty page', ours: list, against: emptyPage, goal: 1.5 },
    { name: 'Sign-in screen / bare app', ours: signIn, against: bareApp, goal: 1.1 },
  ]
}
