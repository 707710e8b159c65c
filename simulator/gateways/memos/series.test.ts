import { expect, test } from 'vitest'
import { moment } from '@/common/time/moment'
import { calendarEntriesBetween, startDays } from './series'
import { emptyBase, type StoredBase, type StoredMemo } from './storedMemo'

const memo = (base: Partial<StoredBase>, skippedDays: string[] = []) =>
  ({ id: 'm', base: { ...emptyBase, startTime: '2024-12-31 22:00:00', ...base }, skippedDays }) as StoredMemo

const thrice = { repitEndType: '1', repitCount: 3 } as const

test.each<[Partial<StoredBase>, string]>([
  [{ repitType: 'DAILY', repitInterval: 2, ...thrice }, '2024-12-31 2025-01-02 2025-01-04'],
  [
    { repitType: 'WEEKLY', repitInterval: 2, repitWeeks: 'MO,FR', ...thrice },
    '2025-01-03 2025-01-13 2025-01-17',
  ],
  [{ repitType: 'WEEKLY', repitEndType: '2', repitEndTime: '2025-01-07 00:00:00' }, '2024-12-31 2025-01-07'],
  [{ repitType: 'MONTHLY', repitDays: 31, ...thrice }, '2024-12-31 2025-01-31 2025-03-31'],
  [{ repitType: 'YEARLY' }, '2024-12-31 2025-12-31'],
])('a repeating memo occurs on the days that its rule defines (%j: %s)', (rule, days) => {
  expect(startDays(memo(rule), moment('2026-06-01')).join(' ')).toBe(days)
})

test('a memo that lasts past midnight is listed on both days', () => {
  const nights = memo({ endTime: '2025-01-01 02:00:00', repitType: 'DAILY', ...thrice }, ['2025-01-01'])
  const shares = calendarEntriesBetween(nights, moment('2025-01-01'), moment('2025-01-09')).map(
    ({ day, entry }) => `${day} ${entry.showDayStartTime}-${entry.showDayEndTime} of ${entry.showDay}`,
  )
  expect(shares).toEqual([
    '2025-01-01 00:00:00-02:00:00 of 2024-12-31',
    '2025-01-02 22:00:00-24:00:00 of 2025-01-02',
    '2025-01-03 00:00:00-02:00:00 of 2025-01-02',
  ])
})
