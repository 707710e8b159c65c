// Measures how fast a node of a diagram follows the mouse on the desktop: among 150 nodes, compared with 15.
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

export const ownPages = ['scene']

export default async function measureSceneDrag(device: Device, rounds: number): Promise<Figure[]> {
  const time = (sceneId: string) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.setViewportSize({ width: 1280, height: 800 })
      await page.goto(pageUrl('scene'))
      await page.waitForFunction(() => 'timeScene' in window)
      return page.evaluate((id) => window.timeScene(id), sceneId)
    })

  const { many, few } = await takeTurns(rounds, { many: time('scene-150'), few: time('scene-15') })
  return [{ name: 'Frame of dragging one node, 150 nodes / 15', ours: many, against: few, goal: 1.5 }]
}
