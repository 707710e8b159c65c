import { expect, test } from 'vitest'
import { pickedMember, rootOfUnitOrFirst, organsThenPeople } from './members'

test.each([
  ['unit-2', 'root-2'],
  ['unit-3', 'unit-3'],
  ['unit-9', 'root-1'],
  [undefined, 'root-1'],
])(
  'the user can choose from the organisations of the current unit (unit %s, top organisation %s)',
  (unitId, rootId) => {
    const roots = [{ id: 'root-1' }, { id: 'root-2', enterpriseId: 'unit-2' }, { id: 'unit-3' }]
    expect(rootOfUnitOrFirst(roots, unitId)?.id).toBe(rootId)
  },
)

test('organisations are listed before people', () => {
  const entries = ['2', '1', '3', '2', '1'].map((type, index) => ({ type, id: `${index}` }))
  expect(organsThenPeople(entries).map(({ id }) => id)).toEqual(['1', '4', '0', '3'])
})

test('the id of a selected person is the user id, if the server has sent one', () => {
  expect(pickedMember({ type: '2', id: 'a', userId: 'b' }).id).toBe('b')
  expect(pickedMember({ type: '2', id: 'a' }).id).toBe('a')
})
