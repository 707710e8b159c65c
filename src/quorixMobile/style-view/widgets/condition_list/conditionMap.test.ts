import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import {
  emptied,
  withEmptyDefaults,
  selectionCount,
  toggleChip,
  withDate,
  toggleQuickChip,
} from './conditionMap'
import type { ConditionItem } from './conditionOptions'

const kinds: ConditionItem = { value: 'kinds', selectType: 'checkbox' }
const grade: ConditionItem = { value: 'grade', selectType: 'radio' }
const range: ConditionItem = { selectType: 'date', startValue: 'from', endValue: 'to' }
const list = [kinds, grade, { value: 'name', selectType: 'input' } as const, range]
const NOTHING = { kinds: [], grade: '', name: '', from: '', fromshow: '', to: '', toshow: '' }

test('resetting a filter panel keeps the values of other panels', () => {
  const map = withEmptyDefaults({ state: 'idle', grade: 'a' }, list)
  expect(map).toEqual({ ...NOTHING, state: 'idle', grade: 'a' })
  expect(emptied(map, list)).toEqual({ ...NOTHING, state: 'idle' })
})

test.each([
  [kinds, ['a', 'b', 'a'], ['b']],
  [grade, ['a', 'b'], 'b'],
  [grade, ['a', 'a'], ''],
])('a filter allows one or several choices, depending on its type: %j, %j, %j', (item, taps, expected) => {
  expect(Object.values(taps.reduce((map, value) => toggleChip(map, item, value), {}))).toEqual([expected])
})

test.each([
  ['1', ['a', 'b'], ['b']],
  ['1', ['a', 'a'], []],
  ['2', ['a', 'b', 'c', 'a'], ['b', 'c']],
])(
  'quick filters allow one or several choices, depending on their type (%s): %j, %j',
  (conditionType, taps, marks) => {
    const entry = { value: 'marks', conditionType }
    expect(taps.reduce((map, value) => toggleQuickChip(map, entry, value), {})).toEqual({ marks })
  },
)

test.each([
  ['datetime', '2024/03/05 14:05:00', '2024/03/05 14:05'],
  ['date', '2024/03/05 00:00:00', '2024/03/05'],
  ['year-month', '2024/03/01 00:00:00', '2024/03'],
] as const)(
  'a date filter shows only the parts of the date that the user can choose (%s): "%s", "%s"',
  (type, to, toshow) => {
    expect(withDate({}, range, 'endValue', { at: moment('2024-03-05 14:05:33'), type })).toEqual({
      to,
      toshow,
    })
  },
)

test.each([
  ['2024-03-05', '2024/03/05'],
  ['2024-03-06', ''],
])('choosing a start date after the end date clears the end date: %s, "%s"', (day, toshow) => {
  const map = { to: '2024/03/05 00:00:00', toshow: '2024/03/05' }
  expect(withDate(map, range, 'startValue', { at: moment(day), type: 'date' })).toMatchObject({ toshow })
})

test.each([
  [NOTHING, 0],
  [{ kinds: ['a', 'b'], name: 'x', other: 'y' }, 3],
  [{ grade: 0, from: 'x', to: 'y' }, 2],
])('the button of a filter panel shows how many values the user has chosen: %j, %d', (map, count) => {
  expect(selectionCount(map, { conditionType: '2', list })).toBe(count)
})
