// Measures the address book with 3,000 business cards in the phone's storage, compared with 30 cards: the
// first screen, a frame while scrolling, and the tap that shows all recent visits.
import type { Page } from 'playwright-core'
import type { ShellChannel } from '@/common/bridge/protocol'
import { timeToContent } from '../contentTime'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

/** Runs in the page. Replaces the shell's storage by one that contains this many cards. */
function storeCards(count: number) {
  const channel = (window as unknown as { NativeShellBridge: ShellChannel }).NativeShellBridge
  const answerRest = channel.callHandler.bind(channel)
  const surnames = '王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗'
  const cards = Array.from({ length: count }, (_, index) => ({
    id: String(index),
    name: `${surnames[index % surnames.length]}${index}`,
    enterpriseName: '青禾科技有限公司',
    openTime: '1693699500000',
  }))
  const text = JSON.stringify(cards)
  channel.callHandler = (name, payload, onAnswer) => {
    const { type, key = '' } = (name === 'myNativeCustomKey' ? payload : {}) as {
      type?: string
      key?: string
    }
    if (type === 'getStorage') setTimeout(() => onAnswer?.(key.startsWith('myNewCardList1') ? text : ''))
    else answerRest(name, payload, onAnswer)
  }
}

/** Runs in the page. Returns the average time of a frame while the list is scrolled. */
async function timeScrolling() {
  const FRAMES = 120
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  let area = document.querySelector('.address-entry')?.parentElement
  while (area && getComputedStyle(area).overflowY !== 'auto') area = area.parentElement
  if (!area) throw new Error('The list is not on screen.')
  let total = 0
  for (let frame = 0; frame < FRAMES; frame++) {
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    // Scrolls down and up repeatedly, so that even a short list moves during the whole measurement.
    area.scrollTop = 1000 * Math.abs(((frame / 20) % 2) - 1)
    await nextTask()
    total += performance.now() - start
  }
  return total / FRAMES
}

/**
 * Runs in the page. Returns the time from the tap that shows all recent visits to the end of the frame in
 * which they appear.
 */
async function timeUnfolding() {
  const wait = async <T>(find: () => T | undefined | null) => {
    for (;;) {
      const found = find()
      if (found) return found
      await new Promise(requestAnimationFrame)
    }
  }
  const tabNamed = (text: string) =>
    [...document.querySelectorAll<HTMLElement>('[role=tab]')].find((tab) => tab.textContent.trim() === text)
  ;(await wait(() => tabNamed('最近访问'))).click()
  const more = await wait(() => document.querySelector<HTMLElement>('.fold'))
  await new Promise((resolve) => setTimeout(resolve, 500))
  const start = performance.now()
  more.click()
  await new Promise(requestAnimationFrame)
  await scheduler.postTask(() => {}, { priority: 'user-blocking' })
  return performance.now() - start
}

export default async function measureAddressBook(device: Device, rounds: number): Promise<Figure[]> {
  const withCards = (count: number, measure: (page: Page) => Promise<number>) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.addInitScript(storeCards, count)
      return measure(page)
    })
  const open = (page: Page) =>
    timeToContent(page, '.address-entry', () => page.goto(pageUrl('mobile', '/contact')))
  const scroll = async (page: Page) => {
    await open(page)
    await page.evaluate(timeScrolling)
    return page.evaluate(timeScrolling)
  }

  const unfold = async (page: Page) => {
    await open(page)
    return page.evaluate(timeUnfolding)
  }

  const { manyCards, fewCards, longList, shortList, manyVisits, fewVisits } = await takeTurns(rounds, {
    manyCards: withCards(3000, open),
    fewCards: withCards(30, open),
    longList: withCards(3000, scroll),
    shortList: withCards(30, scroll),
    manyVisits: withCards(3000, unfold),
    fewVisits: withCards(30, unfold),
  })
  return [
    { name: 'First screen of 3,000 cards / 30', ours: manyCards, against: fewCards, goal: 2 },
    { name: 'Scrolled frame among 3,000 cards / 30', ours: longList, against: shortList, goal: 1.5 },
    { name: 'All of 3,000 recent visits / 30', ours: manyVisits, against: fewVisits, goal: 2 },
  ]
}
