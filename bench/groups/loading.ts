// Counts what has to be loaded before a record is displayed. The record is opened by its URL, or by a tap in
// the list. The counts do not change from round to round, so one round is enough.
import type { Device } from '../device'
import type { Figure } from '../figures'
import { list, openListAtRest, recordViews, tapOpen, type RecordView } from '../recordScreens'
import { signIn, usualPages } from '../usualPages'
import { isQuestion, isScript, onOwnScripts, wavesUntil } from '../waves'

const MOST_WAVES = 4
/**
 * The largest number of script files before the first content. On a slow phone, loading a file takes longer
 * than running the code in it.
 */
const MOST_FILES = 25

const count = (name: string, ours: number, most: number): Figure => ({
  name: `${name} / at most`,
  ours: [ours],
  against: [most],
  goal: 1,
})

export default async function measureLoading(device: Device): Promise<Figure[]> {
  const byAddress = (screen: typeof list, isHeld: typeof isScript) =>
    device.inFreshPage(1, async (page) => {
      let lateScripts = 0
      await onOwnScripts(page, screen.content, () => lateScripts++)
      page.on('response', (response) => isQuestion(response.request()) && (lateScripts = 0))
      const waves = await wavesUntil(page, isHeld, screen.url, screen.content)
      return { waves, lateScripts }
    })

  const scriptsAtTap = (view: RecordView) =>
    device.inFreshPage(1, async (page) => {
      let scripts = 0
      await onOwnScripts(page, view.content, () => scripts++)
      const rest = await openListAtRest(page)
      scripts = 0
      await tapOpen(page, view)
      await page.locator(view.content).first().waitFor()
      await rest()
      return scripts
    })

  const figures: Figure[] = []
  for (const screen of [list, ...recordViews]) {
    // Counts the steps ("waves") in which scripts are loaded. The customer form only has common field types.
    // A form with a rare field type would need one more step.
    const { waves } = await byAddress(screen, isScript)
    const { waves: trips, lateScripts } = await byAddress(screen, isQuestion)
    console.log(
      `${screen.name}: scripts in each wave ${waves.join(' ')}; requests in each trip ${trips.join(' ')}`,
    )
    figures.push(
      count(`${screen.name} by address: waves of scripts`, waves.length, MOST_WAVES),
      count(`${screen.name} by address: round trips`, trips.length, screen.roundTrips),
    )
    // Checks that no scripts are loaded after the last response. The list is not checked, because it preloads
    // the pages that the user may open next.
    if (screen !== list) figures.push(count(`${screen.name}: scripts after the last answer`, lateScripts, 0))
  }
  for (const { name, url, content } of [list, ...usualPages, signIn]) {
    const waves = await device.inFreshPage(1, (page) => wavesUntil(page, isScript, url, content))
    const files = waves.reduce((sum, wave) => sum + wave, 0)
    figures.push(count(`${name}: script files before the first content`, files, MOST_FILES))
  }
  for (const view of recordViews)
    figures.push(count(`${view.name}: scripts at the first tap`, await scriptsAtTap(view), 0))
  return figures
}
