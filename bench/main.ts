import { loadavg } from 'node:os'
import { basename } from 'node:path'
import { parseArgs } from 'node:util'
import { buildPages } from './buildPages'
import { startDevice, type Device } from './device'
import { printFigures, type Figure } from './figures'

interface Group {
  default: (device: Device, rounds: number) => Promise<Figure[]>
  /** The names of the benchmark's own pages that this group opens. Each is a folder in `bench/`. */
  ownPages?: string[]
}

const files = import.meta.glob<Group>('./groups/*.ts', { eager: true })
const groups = new Map(Object.entries(files).map(([path, group]) => [basename(path, '.ts'), group]))

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { rounds: { type: 'string', default: '9' } },
})
const rounds = Number(values.rounds)

const unknown = positionals.find((name) => !groups.has(name))
if (unknown) {
  console.error(`There is no group "${unknown}". The groups are: ${[...groups.keys()].join(', ')}.`)
  process.exit(1)
}
const chosen = [...groups].filter(([name]) => !positionals.length || positionals.includes(name))

await buildPages(chosen.flatMap(([, group]) => group.ownPages ?? []))
const device = await startDevice()
try {
  for (const [name, { default: measure }] of chosen) {
    console.log(`Measuring: ${name}`)
    printFigures(await measure(device, rounds))
  }
  console.log(`Medians of ${rounds} rounds, at a load average of ${loadavg()[0]?.toFixed(1)}.`)
} finally {
  await device.stop()
}
