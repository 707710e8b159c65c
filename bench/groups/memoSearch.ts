// Measures how long the search for memos needs after a keystroke: with 999 results, compared with 20.
import type { MemoListItem } from '@/memorandum/core/listTypes'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

/**
 * Runs in the page. Returns the average time from a keystroke to the end of the frame that shows the results.
 * The responses are prepared in advance and already parsed. Every keystroke finds new results, so that no row
 * can be reused.
 */
async function timeKeystrokes({ hits, sample }: { hits: number; sample: MemoListItem }) {
  const KEYSTROKES = 12
  const input = document.querySelector('input') as HTMLInputElement
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const firstTitle = () => document.querySelector('.memo-row .title')?.textContent
  const response = Object.assign(new Response(), { text: () => Promise.resolve('') })
  window.fetch = () => Promise.resolve(response)
  // Runs timeouts of 0 ms before the frame is rendered. The search sends its request in such a timeout.
  // Without this change, the results would appear one frame later.
  const plainTimeout = window.setTimeout.bind(window)
  const setTimer = (run: () => void, delay = 0) =>
    delay ? plainTimeout(run, delay) : void queueMicrotask(run)
  Object.assign(window, { setTimeout: setTimer })
  let total = 0
  for (let count = 0; count < KEYSTROKES; count++) {
    const text = `${input.value}客`
    const list = Array.from({ length: hits }, (_, at) => ({ ...sample, id: text + at, titleName: text + at }))
    JSON.parse = () => ({ status: 200, data: { list, total: hits } })

    await new Promise((resolve) => setTimeout(resolve, 100))
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    input.value = text
    input.dispatchEvent(new Event('input', { bubbles: true }))
    await nextTask()
    total += performance.now() - start
    if (firstTitle() !== text + 0) throw new Error('The hits did not show in the frame of their keystroke.')
  }
  return total / KEYSTROKES
}

const sample: MemoListItem = {
  id: '',
  titleName: '',
  dealFlag: '1',
  importDegree: '1',
  labels: [{ labelName: '客户', labelColor: 10 }],
  startTime: '2025-06-18 09:50:00',
  createDate: '2025-06-17 17:20:00',
  createUserName: '王芳',
  dataSourceName: '手动创建',
  attacSum: '1',
  showDay: '2025-06-18',
}

export default async function measureMemoSearch(device: Device, rounds: number): Promise<Figure[]> {
  const time = (hits: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.goto(pageUrl('memorandum', `/search/1/${encodeURIComponent(device.token)}`))
      await page.getByRole('searchbox').waitFor()
      // The first run is not counted, because the browser is still compiling the code.
      await page.evaluate(timeKeystrokes, { hits, sample })
      return page.evaluate(timeKeystrokes, { hits, sample })
    })

  const { many, few } = await takeTurns(rounds, { many: time(999), few: time(20) })
  return [{ name: 'Keystroke in the memo search, 999 hits / 20', ours: many, against: few, goal: 2 }]
}
