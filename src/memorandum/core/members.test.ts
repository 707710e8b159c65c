import { expect, test } from 'vitest'
import { pickedMember, rootOfUnit, topLevelOf } from './members'

test.each([
  ['unit-2', 'root-2'],
  ['unit-3', 'unit-3'],
  ['unit-9', 'root-1'],
  [undefined, 'root-1'],
])('of several roots, a member of %s is shown %s', (unitId, rootId) => {
  const roots = [{ id: 'root-1' }, { id: 'root-2', enterpriseId: 'unit-2' }, { id: 'unit-3' }]
  expect(rootOfUnit(roots, unitId)?.id).toBe(rootId)
})

test('organisations stand before people, and nothing else is shown', () => {
  const entries = ['2', '1', '3', '2', '1'].map((type, index) => ({ type, id: `${index}` }))
  expect(topLevelOf(entries).map(({ id }) => id)).toEqual(['1', '4', '0', '3'])
})

test("an entry's id is the user id only when it names no other", () => {
  expect(pickedMember({ type: '2', id: 'a', userId: 'b' }).id).toBe('b')
  expect(pickedMember({ type: '2', id: 'a' }).id).toBe('a')
})
