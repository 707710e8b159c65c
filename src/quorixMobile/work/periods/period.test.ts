import { expect, it } from 'vitest'
import { moment } from '@/common/time/moment'
import { periodLabel, periodRange, periodStartAfter, type PeriodType } from './period'

const TURN_OF_YEAR = '2024年12月30日-2025年1月5日'

it.each<[PeriodType, string, string, string, string]>([
  ['date', '2025-03-09 15:00:00', '2025年03月09日', '2025-03-09', '2025-03-09'],
  // A week ends on Sunday. So Sunday, 5 January, belongs to the week that began on 30 December.
  ['week', '2025-01-05 15:00:00', `第0周  ${TURN_OF_YEAR}`, '2024-12-30', '2025-01-05'],
  ['week', '2024-12-30 00:00:00', `第53周  ${TURN_OF_YEAR}`, '2024-12-30', '2025-01-05'],
  ['week', '2025-01-01 23:59:59', `第0周  ${TURN_OF_YEAR}`, '2024-12-30', '2025-01-05'],
  ['week', '2024-01-07 15:00:00', '第1周  2024年1月1日-2024年1月7日', '2024-01-01', '2024-01-07'],
  ['month', '2024-02-10 08:00:00', '2024年2月', '2024-02-01', '2024-02-29'],
  ['year', '2025-06-18 08:00:00', '2025年', '2025-01-01', '2025-12-31'],
])(
  'a day, week, month or year has the correct name, start and end: type "%s", date %s, name "%s"',
  (type, time, label, startDate, endDate) => {
    const date = moment(time)
    expect(periodLabel(type, date)).toBe(label)
    expect(periodRange(type, date)).toEqual({ startDate, endDate })
  },
)

it.each<[PeriodType, string, number, string]>([
  ['date', '2025-03-01 15:00:00', -1, '2025-02-28'],
  ['week', '2025-01-05 15:00:00', 1, '2025-01-06'],
  ['week', '2025-01-05 15:00:00', -1, '2024-12-23'],
  // There is no 31 February. A step from 31 January must still lead to February, not to March.
  ['month', '2025-01-31 15:00:00', 1, '2025-02-01'],
  ['month', '2025-01-31 15:00:00', -1, '2024-12-01'],
  ['year', '2024-02-29 15:00:00', -1, '2023-01-01'],
])(
  'the arrows switch to the previous or next day, week, month or year: type "%s", from %s, steps %i',
  (type, time, steps, day) => {
    expect(periodStartAfter(type, moment(time), steps).format('YYYY-MM-DD')).toBe(day)
  },
)
