import { expect, it } from 'vitest'
import { optionsAround } from './wheels'

it('a wheel with thousands of options renders only those near the selected one', () => {
  const options = Array.from({ length: 3000 }, (_, value) => ({ text: `选项 ${value}`, value }))
  for (const chosen of [0, 40, 149, 151, 1499, 2960, 2999]) {
    const drawn = optionsAround(options, chosen)
    const at = drawn.findIndex(({ value }) => value === chosen)
    expect(drawn.length).toBeLessThanOrEqual(200)
    expect(at).toBeGreaterThanOrEqual(Math.min(chosen, 50))
    expect(drawn.length - at).toBeGreaterThanOrEqual(Math.min(options.length - chosen, 50))
  }
  expect(optionsAround(options.slice(0, 31), 30)).toHaveLength(31)
})
