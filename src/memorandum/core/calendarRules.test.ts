import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import type { ScheduleOccurrence } from './listTypes'
import { lunarName } from './lunarName'
import { formatRequestDate, dayWeek, marksRange, startOfMonth, weeksOfMonth } from './monthGrid'
import { swipeMeaning } from './swipe'
import { blockHeight, newMemoTimeText, calculateTask } from './timeline'

test.each([
  ['2022-01-01 23:59:00', 1],
  ['2022-01-03', 2],
  ['2022-11-07 13:00:00', 46],
  ['2022-12-31', 53],
  ['2023-01-01', 1],
])('week 1 of a year contains 1 January: %s is in week %i', (day, week) => {
  expect(dayWeek(moment(day))).toBe(week)
})

test('in January, the calendar also shows the last days of December', () => {
  expect(formatRequestDate(startOfMonth(moment('2022-01-31'), -1))).toBe('20211201')
  expect(formatRequestDate(startOfMonth(moment('2022-12-31'), 1))).toBe('20230101')
  expect(marksRange(moment('2022-01-20'))).toEqual({ startTime: '20211225', endTime: '20220208' })
  expect(marksRange(moment('2024-03-31'))).toEqual({ startTime: '20240223', endTime: '20240408' })
  const days = weeksOfMonth(moment('2023-01-15'), 1).flat().map(formatRequestDate)
  expect([days[0], days.at(-1), days.length]).toEqual(['20221226', '20230205', 42])
})

test.each([
  ['1996-07-16', '六月'],
  ['2012-08-17', '七月'],
  ['2018-11-08', '十月'],
  ['2025-07-25', '闰六月'],
  ['2025-08-22', '廿九'],
  ['2025-08-23', '七月'],
  ['2027-02-06', '正月'],
  ['2030-02-03', '正月'],
  ['2030-02-04', '初二'],
  ['2101-06-01', ''],
])('each day shows its date in the lunar calendar: %s shows %j', (day, name) => {
  expect(lunarName(moment(day))).toBe(name)
})

test.each([
  [40, 0, undefined],
  [51, 20, 'previous'],
  [-5, 2, 'next'],
  [3, 8, 'expand'],
  [-3, -8, 'collapse'],
  [-9, 9, undefined],
])(
  'a swipe on the calendar is recognised by its direction: %i px right and %i px down is "%s"',
  (dx, dy, swipe) => {
    expect(swipeMeaning(dx, dy)).toBe(swipe)
  },
)

test('entries on the timeline share the width only if they overlap', () => {
  const entries = [
    '14:00-13:00',
    '09:30-09:45',
    '09:50-11:10',
    '10:00-11:00',
    '22:00-24:00',
    '25:00-26:00',
  ].map(
    (period) =>
      ({ showDayStartTime: period.slice(0, 5), showDayEndTime: period.slice(6) }) as ScheduleOccurrence,
  )
  expect(
    calculateTask(entries).map(({ hour, span, lane, lanes }) => [hour, blockHeight(span), lane, lanes]),
  ).toEqual([
    [9, 24.5, 0, 2],
    [9, 98, 1, 2],
    [10, 49, 0, 2],
    [14, 24.5, 0, 1],
    [22, 98, 0, 1],
  ])
})

test('a new memo starts at the tapped hour', () => {
  const [day, now] = [moment('2025-06-08'), moment('2025-01-01 09:05:00')]
  expect([undefined, 0, 14].map((hour) => newMemoTimeText(day, hour, now))).toEqual([
    '2025-6-8-9:5',
    '2025-6-8-00:00:00',
    '2025-6-8-14:00:00',
  ])
})
