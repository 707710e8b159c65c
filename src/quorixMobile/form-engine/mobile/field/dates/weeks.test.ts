import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import { wheelColumnsAndValues } from '@/common/ui/wheel/wheels'
import { mondayOf, weekWheels, yearAndWeekOf } from './weeks'

test.each([
  [2024, '第1周(01/01-01/07)', '第52周(12/23-12/29)'],
  [2026, '第1周(12/29-01/04)', '第53周(12/28-01/03)'],
  [2027, '第1周(01/04-01/10)', '第52周(12/27-01/02)'],
])('the week picker shows the right first and last week of a year: %i, %s, %s', (year, first, last) => {
  const weeks = wheelColumnsAndValues(weekWheels(moment('2026-06-01'), 2026), [year]).columns[1] ?? []
  expect([weeks[0]?.text, weeks[weeks.length - 1]?.text]).toEqual([first, last])
})

test.each([
  ['2024-12-30', '2024-12-30'],
  ['2021-01-03', '2020-12-28'],
  ['1998-05-06', '1998-05-04'],
])('a selected week is stored as its Monday: %s becomes %s', (held, monday) => {
  const day = moment(held)
  const { values } = wheelColumnsAndValues(weekWheels(day, 2026), yearAndWeekOf(day))
  expect(mondayOf(values).format('YYYY-MM-DD HH:mm')).toBe(`${monday} 00:00`)
})
