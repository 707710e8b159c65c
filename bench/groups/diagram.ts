// Measures how fast a diagram follows the user's fingers: with 150 nodes, compared with 15. Also checks that
// a page with a diagram but no chart loads no chart code.
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'
import { CHART_CODE, kilobytes, scriptsOf } from '../scriptCode'

const sceneRoute = (id: string) => `/businesssFlowLogicView/mobile/${id}`

/**
 * Runs in the page. Returns the average time from a movement of one or two fingers to the end of the frame
 * that shows it.
 */
async function timeMovements(fingers: number) {
  const FRAMES = 60
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const canvas = document.querySelector('.scene-canvas__area') as HTMLElement
  const layer = document.querySelector('.scene-canvas__movable') as HTMLElement

  function touch(type: string, at: number) {
    const touches = Array.from({ length: fingers }, (_, index) => {
      const x = 100 + at * (index ? 1 : -1)
      return new Touch({ identifier: index, target: canvas, clientX: x, clientY: 300 })
    })
    canvas.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }

  touch('touchstart', 50)
  let total = 0
  for (let frame = 0; frame < FRAMES; frame++) {
    await new Promise(requestAnimationFrame)
    const before = layer.style.transform
    const start = performance.now()
    touch('touchmove', frame % 2 ? 40 : 60)
    await nextTask()
    total += performance.now() - start
    if (layer.style.transform === before) throw new Error('The diagram did not move.')
  }
  return total / FRAMES
}

export default async function measureDiagram(device: Device, rounds: number): Promise<Figure[]> {
  const time = (sceneId: string, fingers: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.goto(pageUrl('quorixMobile', sceneRoute(sceneId)))
      await page.getByRole('button', { name: '图形布局' }).click()
      await page.locator('.scene-node').first().waitFor()
      // The first run is not counted, because the browser is still compiling the code.
      await page.evaluate(timeMovements, fingers)
      return page.evaluate(timeMovements, fingers)
    })

  const times = await takeTurns(rounds, {
    panMany: time('scene-150', 1),
    panFew: time('scene-15', 1),
    pinchMany: time('scene-150', 2),
    pinchFew: time('scene-15', 2),
  })
  return [
    // A diagram with more nodes may be slower, because the browser has to combine more painted parts when the
    // diagram moves. A browser animation would avoid this, but it would make small diagrams slower.
    { name: 'Frame of a pan, 150 nodes / 15', ours: times.panMany, against: times.panFew, goal: 1.75 },
    { name: 'Frame of a pinch, 150 nodes / 15', ours: times.pinchMany, against: times.pinchFew, goal: 1.5 },
    {
      name: 'kB of chart code: a scene without a chart, against one with',
      ours: [kilobytes(await scriptsOf(device, sceneRoute('guide-customer'), '.flow-menu'), CHART_CODE)],
      against: [kilobytes(await scriptsOf(device, sceneRoute('scene-screen'), 'canvas'), CHART_CODE)],
      goal: 0,
    },
  ]
}
