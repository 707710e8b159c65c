// Saves screenshots of the simulated phone's entries and of the desktop pages, several on each sheet. To
// start it: `npm run screens [GROUP or ENTRY …]`.
import { launcherGroups, type LauncherEntry } from '@simulator/phone/home/launcher'
import { buildTemporarySite } from '@simulator/server/buildSite'
import { mkdirSync, readdirSync, rmSync } from 'node:fs'
import { fromRoot } from '../../build/paths'
import { launchBrowser } from '../driver/browser'
import { visitEntry } from '../sweep/visit'
import { ROWS_PER_SHEET, saveContactSheet } from './contactSheet'
import { desktopGroups, takeDesktopShots, type DesktopScreen } from './desktop/desktopScreens'
import { takeShots } from './takeShots'

const FOLDER = fromRoot('screens')
const SHEETS_AT_ONCE = 4

const wanted = process.argv.slice(2)
const isWanted = (...names: string[]) => !wanted.length || names.some((name) => wanted.includes(name))

const groups = [...launcherGroups, ...desktopGroups]
const sheets = groups.flatMap(({ id, title, entries }) => {
  const chosen = entries.filter(({ name }) => isWanted(id, title, name))
  return Array.from({ length: Math.ceil(chosen.length / ROWS_PER_SHEET) }, (_, index) => ({
    id,
    title: `${title} ${index + 1}`,
    path: `${FOLDER}/${id}-${index + 1}.png`,
    entries: chosen.slice(index * ROWS_PER_SHEET, (index + 1) * ROWS_PER_SHEET),
  }))
})

function removeOldSheets() {
  mkdirSync(FOLDER, { recursive: true })
  for (const file of readdirSync(FOLDER))
    if (sheets.some(({ id }) => file.startsWith(`${id}-`))) rmSync(`${FOLDER}/${file}`)
}

async function saveSheets() {
  const folders = await buildTemporarySite()
  const browser = await launchBrowser()
  const shotsOf = (entry: LauncherEntry | DesktopScreen) =>
    'icon' in entry
      ? visitEntry({ browser, folders }, entry, takeShots)
      : takeDesktopShots(browser, folders, entry)

  // `lane` runs several times in parallel. All runs take their next sheet from the same iterator, so no sheet
  // is made twice.
  const waiting = sheets.values()

  async function lane() {
    for (const { title, path, entries } of waiting) {
      const rows = []
      for (const entry of entries) rows.push({ entry, shots: await shotsOf(entry) })
      await saveContactSheet(browser, path, title, rows)
      console.log(`${path}  ${entries.map(({ name }) => name).join(', ')}`)
    }
  }

  await Promise.all(Array.from({ length: SHEETS_AT_ONCE }, lane)).finally(() => browser.close())
}

if (sheets.length) {
  removeOldSheets()
  await saveSheets()
} else {
  const known = groups.map(({ id, title }) => `  ${id} (${title})`)
  console.error([`No group or entry is called ${wanted.join(' or ')}. The groups:`, ...known].join('\n'))
  process.exitCode = 1
}
