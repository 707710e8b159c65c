// Measures whether scrolling through a list of 5,000 records becomes slower further down.
import { SLOWDOWN, type Device } from '../device'
import type { Figure } from '../figures'
import { listUrl } from '../pages'

/**
 * Runs in the page. Scrolls through the list as fast as after a flick with the finger. For every hundred
 * records, returns the average time of a frame and the largest number of rendered rows.
 */
async function scrollThrough(hundreds: number) {
  const PIXELS_A_FRAME = 120
  const nextFrame = () => new Promise(requestAnimationFrame)
  const rows = document.getElementsByClassName('record-row') as HTMLCollectionOf<HTMLElement>
  const [first, second] = rows
  const rowHeight = (second?.getBoundingClientRect().top ?? 0) - (first?.getBoundingClientRect().top ?? 0)
  let scroller = first?.parentElement
  while (scroller && getComputedStyle(scroller).overflowY !== 'auto') scroller = scroller.parentElement
  if (!scroller || rowHeight <= 0) throw new Error('The list is not on screen.')

  const stretches = []
  for (let hundred = 1; hundred <= hundreds; hundred++) {
    const start = performance.now()
    let frames = 0
    let drawnRows = 0
    for (; scroller.scrollTop < hundred * 100 * rowHeight; frames++) {
      scroller.scrollTop += PIXELS_A_FRAME
      await nextFrame()
      drawnRows = Math.max(drawnRows, rows.length)
    }
    stretches.push({ frameTime: (performance.now() - start) / frames, drawnRows })
  }
  return stretches
}

/**
 * The largest number of rounds. A round takes 15 seconds, and its result is already an average of hundreds of
 * frames.
 */
const MOST_ROUNDS = 3

export default async function measureScrolling(device: Device, rounds: number): Promise<Figure[]> {
  const runs: Awaited<ReturnType<typeof scrollThrough>>[] = []
  while (runs.length < Math.min(rounds, MOST_ROUNDS)) {
    const stretches = await device.inFreshPage(SLOWDOWN, async (page) => {
      await page.goto(listUrl('menu-archive'))
      await page.locator('.record-row').first().waitFor()
      return page.evaluate(scrollThrough, 5)
    })
    runs.push(stretches)
  }

  // The first hundred records are not counted, because the browser is still compiling the code.
  const compare = (name: string, cost: 'frameTime' | 'drawnRows') => ({
    name,
    ours: runs.map((stretches) => stretches[4]?.[cost] ?? NaN),
    against: runs.map((stretches) => stretches[1]?.[cost] ?? NaN),
    goal: 1.25,
  })
  return [
    compare('Frame near record 500 / near 200', 'frameTime'),
    compare('Rows drawn near record 500 / near 200', 'drawnRows'),
  ]
}
