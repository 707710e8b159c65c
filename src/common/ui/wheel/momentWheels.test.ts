import { expect, test } from 'vitest'
import { moment } from '../../time/moment'
import { momentOfWheels, momentWheels, wheelValuesOf, type MomentKind } from './momentWheels'
import { wheelColumnsAndValues } from './wheels'

const min = moment('2023-03-15 22:30')
const max = moment('2025-06-10 08:05')

function chosen(kind: MomentKind, wanted: number[]) {
  const { values } = wheelColumnsAndValues(momentWheels(kind, min, max), wanted)
  return momentOfWheels(kind, values).format('YYYY-MM-DD HH:mm:ss')
}

test.each<[string, MomentKind, number[], string]>([
  ['the 31st in a leap February', 'date', [2024, 2, 31], '2024-02-29 00:00:00'],
  ['the 31st in a plain February', 'date', [2025, 2, 31], '2025-02-28 00:00:00'],
  ['a month', 'month', [2024, 7], '2024-07-01 00:00:00'],
  ['a month before the earliest', 'datetime', [2023, 1, 2, 3, 4], '2023-03-15 22:30:00'],
  ['an hour after the earliest', 'datetime', [2023, 3, 15, 23, 4], '2023-03-15 23:04:00'],
  ['a month after the latest', 'datetime', [2025, 12, 31, 23, 59], '2025-06-10 08:05:00'],
])('the date wheels always stop at a valid and allowed date: %s', (_, kind, wanted, expected) => {
  expect(chosen(kind, wanted)).toBe(expected)
})

test('the date wheels start at the nearest allowed date', () => {
  expect(wheelValuesOf('date', moment('1999-12-31'), min, max)).toEqual([2023, 3, 15])
  expect(wheelValuesOf('date', moment('2030-01-01'), min, max)).toEqual([2025, 6, 10])
  expect(wheelValuesOf('time', moment('2030-01-01 09:41'), min, max)).toEqual([9, 41])
  expect(chosen('time', [9, 41])).toMatch(/ 09:41:00$/)
})
