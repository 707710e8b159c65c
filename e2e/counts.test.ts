// Checks the goals of the benchmark that are counts: requests, script files and rendered components. Unlike
// times, they are the same on a busy machine.
import { describe, inject, test } from 'vitest'
import { startDevice, type Device } from '../bench/device'
import { outcomeOf, type Figure } from '../bench/figures'
import { useProduct } from '../bench/pages'

interface Group {
  default: (device: Device) => Promise<Figure[]>
}
const groups = import.meta.glob<Group>('../bench/groups/{editor,links,loading,map,media,panels,style}.ts')

useProduct(inject('siteFolders').product)

describe.concurrent('the app', { timeout: 300_000 }, () => {
  test.for(Object.entries(groups))(
    'stays within its performance limits (%s)',
    async ([, load], { expect }) => {
      const { default: measure } = await load()
      const device = await startDevice()
      try {
        const outcomes = (await measure(device)).map((figure) => ({
          name: figure.name,
          ...outcomeOf(figure),
        }))
        expect(outcomes.filter(({ met }) => !met)).toEqual([])
      } finally {
        await device.stop()
      }
    },
  )
})
