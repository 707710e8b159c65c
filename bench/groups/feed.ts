// Scrolls through thirty pages of a list of posts. Measures whether page 30 takes longer to add than page 2.
// Also counts the requests for the comments of the posts.
import type { Page } from 'playwright-core'
import { SLOWDOWN, type Device } from '../device'
import type { Figure } from '../figures'
import { pageUrl } from '../pages'

const PAGES = 30
const PAGE_SIZE = 10
/**
 * The largest number of rounds. A round takes long, because the list waits half a second before it loads each
 * page.
 */
const MOST_ROUNDS = 3

/**
 * Runs in the page, before the page's own code. For each page of posts, measures the time from the response
 * to the end of the frame that shows the posts.
 */
function watchPages() {
  const plainFetch = window.fetch.bind(window)
  window.pageTimes = []
  window.fetch = async (input, init) => {
    const response = await plainFetch(input, init)
    if (typeof input !== 'string' || !input.includes('/erp/feed/')) return response
    const text = await response.text()
    const start = performance.now()
    const lastTitle = (JSON.parse(text) as { data: { list: { keywordValue: string }[] } }).data.list.pop()
      ?.keywordValue
    const cards = document.getElementsByClassName('wq-card')

    function look() {
      if (!cards[cards.length - 1]?.textContent.includes(lastTitle ?? '')) requestAnimationFrame(look)
      else setTimeout(() => window.pageTimes.push(performance.now() - start))
    }
    requestAnimationFrame(look)
    return new Response(text, response)
  }
}

/**
 * Runs in the page. Scrolls to the end of the list until this many pages of posts are displayed, and returns
 * their times.
 */
async function scrollThrough(pages: number) {
  for (let seen = 0; seen < pages; seen++) {
    while (window.pageTimes.length === seen) await new Promise(requestAnimationFrame)
    document.querySelector('.style-screen')?.scrollTo(0, 1e7)
  }
  return window.pageTimes
}

async function readFeed(page: Page) {
  let lookUps = 0
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().includes('/erp/feedComment/')) lookUps++
  })
  await page.addInitScript(watchPages)
  await page.goto(pageUrl('quorixMobile', '/style/page/style-feed'))
  const times = await page.evaluate(scrollThrough, PAGES)
  return { times, lookUps }
}

export default async function measureFeed(device: Device, rounds: number): Promise<Figure[]> {
  const runs: Awaited<ReturnType<typeof readFeed>>[] = []
  while (runs.length < Math.min(rounds, MOST_ROUNDS)) runs.push(await device.inFreshPage(SLOWDOWN, readFeed))

  return [
    {
      name: 'Appending page 30 to a record list widget / page 2',
      ours: runs.map(({ times }) => times[PAGES - 1] ?? NaN),
      against: runs.map(({ times }) => times[1] ?? NaN),
      goal: 1.5,
    },
    {
      name: 'Requests for a child record’s field / records, over 30 pages',
      ours: runs.map(({ lookUps }) => lookUps),
      against: [PAGES * PAGE_SIZE],
      goal: 1,
    },
  ]
}

declare global {
  interface Window {
    pageTimes: number[]
  }
}
