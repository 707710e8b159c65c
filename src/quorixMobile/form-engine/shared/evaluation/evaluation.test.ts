import { expect, test } from 'vitest'
import { blockAt, toggled } from './evaluation'

test('a phrase that belongs to two categories is deselected in both', () => {
  const good = { label: '好', value: 'good' }
  const chosen = toggled([], good, { label: '质量', value: '1' })
  expect(chosen).toEqual([{ ...good, parentLabel: '质量', parentValue: '1' }])
  expect(toggled(chosen, good, { label: '态度', value: '2' })).toEqual([])
})

test('the highlighted category follows the scroll position', () => {
  const positions = [-30, 0, 98, 98.5, 100, 250, 900]
  expect(positions.map((top) => blockAt([0, 100, 250], top))).toEqual([0, 0, 0, 1, 1, 2, 2])
})
