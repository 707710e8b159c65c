// Measures how long it takes to expand a department in the address book: with 2,000 people, compared with 20.
// Also checks that the alumni directory does not load the large pinyin library. In this directory, only the
// list of friends needs the library.
import type { ContactTreeNode } from '@/common/org/nonStaffApi'
import { SLOWDOWN, type Device } from '../device'
import { takeTurns, type Figure } from '../figures'
import { pageUrl } from '../pages'
import { kilobytes, scriptsOf } from '../scriptCode'

/**
 * Finds the code that converts Chinese characters to pinyin. `toneType` is the name of one of its options.
 */
const PINYIN_CODE = /toneType/

const top: ContactTreeNode = { id: 'centre', name: '客服中心', type: '1' }

const levelOf = (size: number): ContactTreeNode[] =>
  Array.from({ length: size }, (_, index) => ({
    id: `person-${index}`,
    name: `员工${index + 1}`,
    type: '2',
    postName: '客服代表',
  }))

/**
 * Runs in the page. Returns the average time from the tap that expands an organisation to the end of the
 * frame that shows its people. The people are loaded before the measurement.
 */
async function timeOpening(times: number) {
  const nextTask = () => scheduler.postTask(() => {}, { priority: 'user-blocking' })
  const organ = document.querySelector<HTMLElement>('.tree-rows [aria-expanded]')
  const tap = async () => {
    await new Promise((resolve) => setTimeout(resolve, 100))
    await new Promise(requestAnimationFrame)
    const start = performance.now()
    organ?.click()
    await nextTask()
    return performance.now() - start
  }
  let total = 0
  for (let count = 0; count < times; count++) {
    await tap()
    total += await tap()
    if (!document.querySelector('.tree-rows .person-avatar')) throw new Error('The level did not open.')
  }
  return total / times
}

async function measureOpening(device: Device, rounds: number): Promise<Figure> {
  const time = (size: number) => () =>
    device.inFreshPage(SLOWDOWN, async (page) => {
      await page.route('**/queryContactTree', (route) => {
        const { organId } = route.request().postDataJSON() as { organId: string }
        return route.fulfill({ json: { status: 200, data: organId === top.id ? levelOf(size) : [top] } })
      })
      await page.goto(pageUrl('mobile', '/organmain'))
      await page.getByText(top.name).click()
      await page.getByText('员工10', { exact: false }).first().waitFor()
      // The first run is not counted, because the browser is still compiling the code.
      await page.evaluate(timeOpening, 8)
      return page.evaluate(timeOpening, 12)
    })

  const { large, small } = await takeTurns(rounds, { large: time(2000), small: time(20) })
  return { name: 'Opening a level of 2,000 people / of 20', ours: large, against: small, goal: 1.5 }
}

async function measurePinyin(device: Device): Promise<Figure> {
  // Waits for the message "nothing to show" (`.status-view`). The alumni directory and the list of friends
  // both show this message when they have finished loading, because the test user has no alumni.
  const codeOf = async (route: string) =>
    kilobytes(await scriptsOf(device, `${route}?dataSource=0004`, '.status-view', 'mobile'), PINYIN_CODE)
  return {
    name: 'kB of pinyin code: the alumni directory, against its list of friends',
    ours: [await codeOf('/nonstaff/index')],
    against: [await codeOf('/nonstaff/friend')],
    goal: 0,
  }
}

export default async function measureDirectory(device: Device, rounds: number): Promise<Figure[]> {
  return [await measureOpening(device, rounds), await measurePinyin(device)]
}
