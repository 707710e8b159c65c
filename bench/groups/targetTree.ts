// Measures a tree of work targets: how long it takes to change the number of expanded levels. Compares 3,000
// targets with 300.
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'

/**
 * Runs in the page. Switches between two and four expanded levels. Returns the average time of a switch, from
 * the start of a frame to its end.
 */
async function timeDepths(changes: number) {
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const frame = () => new Promise(requestAnimationFrame)
  const buttonNamed = (text: string) =>
    [...document.querySelectorAll('button')].find(
      (button) => button.textContent.trim() === text || button.ariaLabel === text,
    ) as HTMLElement
  const openRows = () => document.querySelectorAll('.tree-rows [aria-expanded=true]').length
  let total = 0
  for (let count = 0; count < changes; count++) {
    const before = openRows()
    buttonNamed('展开层级').click()
    await frame()
    await frame()
    const depth = buttonNamed(count % 2 ? '只展开到二级' : '只展开到四级')
    await frame()
    const start = performance.now()
    depth.click()
    await nextTask()
    total += performance.now() - start
    if (openRows() === before) throw new Error('The change of depth did not show.')
  }
  return total / changes
}

export default async function measureTargetTree(device: Device, rounds: number): Promise<Figure[]> {
  const time = (size: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.goto(pageUrl('quorixMobile', `/target/mind?rootItemId=generated-${size}`))
      await page.getByText('第 2 项工作', { exact: true }).waitFor()
      // The first run is not counted, because the browser is still compiling the code.
      await page.evaluate(timeDepths, 12)
      return page.evaluate(timeDepths, 12)
    })

  const { large, small } = await takeTurns(rounds, { large: time(3000), small: time(300) })
  return [{ name: 'Change of depth in a tree of 3,000 nodes / of 300', ours: large, against: small, goal: 2 }]
}
