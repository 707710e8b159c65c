import { loadavg } from 'node:os'
import { parseArgs } from 'node:util'
import { buildPages } from './buildPages'
import { printFigures, type Figure } from './figures'
import { measureEditorCode } from './measureEditorCode'
import { measureForms } from './measureForms'
import { measureLinks } from './measureLinks'
import { measureMapCode } from './measureMapCode'
import { measurePicking } from './measurePicking'
import { measurePortal } from './measurePortal'
import { measureScrolling } from './measureScrolling'
import { measureStarts } from './measureStarts'
import { measureStylePages } from './measureStylePages'
import { measureTables } from './measureTables'
import { startDevice } from './device'

const measures = {
  forms: measureForms,
  tables: measureTables,
  editor: measureEditorCode,
  links: measureLinks,
  portal: measurePortal,
  start: measureStarts,
  style: measureStylePages,
  scroll: measureScrolling,
  map: measureMapCode,
  people: measurePicking,
}

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { rounds: { type: 'string', default: '9' } },
})
const rounds = Number(values.rounds)
const chosen = Object.entries(measures).filter(([name]) => !positionals.length || positionals.includes(name))

await buildPages()
const device = await startDevice()
try {
  const figures: Figure[] = []
  for (const [name, measure] of chosen) {
    console.log(`Measuring: ${name}`)
    figures.push(...(await measure(device, rounds)))
  }
  printFigures(figures)
  console.log(`Medians of ${rounds} rounds, at a load average of ${loadavg()[0]?.toFixed(1)}.`)
} finally {
  await device.stop()
}
